/** Addresses of pictures that the sample draws: a wide banner, a tile with its name, a plain icon. */
export const bannerPicture = (icon: string, text: string, height = 360) =>
  `/sample/banner/${icon}.svg?text=${encodeURIComponent(text)}&height=${height}`
/** A high one on which nothing else stands, with its headline below the motif. */
export const portraitPicture = (icon: string, text: string, height: number) => `${bannerPicture(icon, text, height)}&isStacked=1`
/** A banner as a poster, with the code of the link to which it leads. */
export const posterPicture = (icon: string, text: string, link: string) =>
  `${bannerPicture(icon, text, 1200)}&link=${encodeURIComponent(link)}`
export const squarePicture = (icon: string, text: string) => `/sample/square/${icon}.svg?text=${encodeURIComponent(text)}`
export const iconPicture = (icon: string) => `/sample/icon/${icon}.svg`
export const avatarPicture = (id: string) => `/sample/avatar/${id}.svg`
export const qrCodeTo = (link: string) => `/sample/qrcode/link.svg?link=${encodeURIComponent(link)}`
