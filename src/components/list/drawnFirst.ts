import { onMounted, type Ref, ref } from 'vue'

/** False until the component's first picture stands: what can't be seen yet is drawn after it. */
export function useDrawnFirst(): Ref<boolean> {
  const isDrawn = ref(false)
  const draw = () => {
    isDrawn.value = true
  }
  onMounted(() => requestAnimationFrame(() => setTimeout(draw, 100)))
  return isDrawn
}
