export default {
  'app.global.style.horse.racing': {
    topStyle: { imageTitle: 'color: #fff; font-weight: 700', imageSubtitle: 'color: #fff3d6' },
    coverStyle: { imageTitle: 'color: #fff; font-weight: 700', imageSubtitle: 'color: #fff3d6' },
  },
}
