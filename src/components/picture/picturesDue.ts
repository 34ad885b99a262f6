import type { InjectionKey, Ref } from 'vue'

/** A page provides it to draw its texts first: what pictures bring with them would hold those up. They come once it is true. */
export const picturesDue: InjectionKey<Readonly<Ref<boolean>>> = Symbol('picturesDue')
