import { onMounted, type Ref, ref } from 'vue'

/** False until the component has been drawn for the first time. Parts that can't be seen at first can wait for it. */
export function useHasRendered(): Ref<boolean> {
  const hasRendered = ref(false)
  const setRendered = () => {
    hasRendered.value = true
  }
  onMounted(() => requestAnimationFrame(() => setTimeout(setRendered, 100)))
  return hasRendered
}
