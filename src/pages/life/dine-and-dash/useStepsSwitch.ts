import { useCachedSwitch } from '@/common/blocks'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

/** Whether to show the steps of a sign-up. Operators can switch them on. `loadStepsSwitch` loads the current value. */
export function useStepsSwitch() {
  const showsSteps = useCachedSwitch('bwc_steps')
  async function loadStepsSwitch() {
    showsSteps.value = await readRemoteSetting('app.bwc.progress', false, { ifLost: showsSteps.value })
  }
  return { showsSteps, loadStepsSwitch }
}
