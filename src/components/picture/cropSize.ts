/** The size in px of the frame to which a picture is cropped. */
export interface CropSize {
  width: number
  height: number
}
