/** The addresses of pictures that the sample gateway draws. */

export const bannerPicture = (icon: string, text: string, height = 360) =>
  `/sample/banner/${icon}.svg?text=${encodeURIComponent(text)}&height=${height}`
/** A tall picture without anything on top of it. Its headline is below the icon. */
export const portraitPicture = (icon: string, text: string, height: number) =>
  `${bannerPicture(icon, text, height)}&isStacked=1`
/** A banner in the format of a poster, with a QR code for its link. */
export const posterPicture = (icon: string, text: string, link: string) =>
  `${bannerPicture(icon, text, 1200)}&link=${encodeURIComponent(link)}`
export const squarePicture = (icon: string, text: string) =>
  `/sample/square/${icon}.svg?text=${encodeURIComponent(text)}`
export const iconPicture = (icon: string) => `/sample/icon/${icon}.svg`
export const avatarPicture = (id: string) => `/sample/avatar/${id}.svg`
export const qrCodeTo = (link: string) => `/sample/qrcode/link.svg?link=${encodeURIComponent(link)}`
