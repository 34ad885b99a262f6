/** Desktops have nothing that could vibrate. */
export const vibrate = async (): Promise<void> => {
  navigator.vibrate?.(20)
}
