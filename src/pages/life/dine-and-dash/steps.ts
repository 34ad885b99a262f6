import { ref } from 'vue'
import { readRemoteSetting } from '@/common/settings/remoteSetting'

/** Whether operators have the steps shown. Until they are asked anew it is as they last said: else the buttons below would move. */
export const showsSteps = ref(false)

export async function readSteps(): Promise<void> {
  showsSteps.value = await readRemoteSetting('app.bwc.progress', false)
}
