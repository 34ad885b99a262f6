/** Tells the gateway how long a signed-in user uses the app. The reports aren't built yet: these are the moments they hang on. */
export const usageTracker = {
  onLogin(): void {},
  onShow(): void {},
  onHide(): void {},
  onExit(): void {},
  /** Settles once the last report is sent. */
  async onLogout(): Promise<void> {},
}
