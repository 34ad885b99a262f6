/** Does nothing on desktop computers, which can't vibrate. */
export const vibrate = async (): Promise<void> => {
  navigator.vibrate?.(20)
}
