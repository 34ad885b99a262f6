/** Addresses of pictures that the sample draws: a wide banner, a tile with its name, a plain icon. */
export const bannerPicture = (icon: string, text: string, height = 360) =>
  `/sample/banner/${icon}.svg?text=${encodeURIComponent(text)}&height=${height}`
export const squarePicture = (icon: string, text: string) => `/sample/square/${icon}.svg?text=${encodeURIComponent(text)}`
export const iconPicture = (icon: string) => `/sample/icon/${icon}.svg`
export const avatarPicture = (id: string) => `/sample/avatar/${id}.svg`
