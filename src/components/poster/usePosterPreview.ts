import { ref } from 'vue'
import { saveMediaToAlbum } from '@/common/phone/album'

/** A poster that is drawn, shown large when asked for, and saved. */
export function usePosterPreview() {
  const path = ref('')
  const isOpen = ref(false)
  const open = () => {
    isOpen.value = true
  }
  const close = () => {
    isOpen.value = false
  }
  // A failure has shown its toast.
  const save = () => saveMediaToAlbum(path.value).catch(() => {})
  return { path, isOpen, open, close, save }
}
