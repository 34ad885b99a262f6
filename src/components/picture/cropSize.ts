/** The form of a picture to be cut out, in px. */
export interface CropSize {
  width: number
  height: number
}
