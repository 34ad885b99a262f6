import type { InjectionKey, Ref } from 'vue'

/**
 * A page provides this ref to draw its texts before its pictures, which would delay them:
 * `custom-image` waits until it is true.
 */
export const CAN_LOAD_PICTURES: InjectionKey<Readonly<Ref<boolean>>> = Symbol('canLoadPictures')
