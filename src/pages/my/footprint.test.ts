import { test } from 'vitest'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

test('shows no footprints after the user has cleared them, even if the response is lost', async () => {
  const screen = await openPage('/pages/my/footprint', {}, { signedIn: true })
  await waitForText(screen, '已售')
  sample.set({ lostAnswers: ['/api/userGoodsFootprint/deleteAll'] })
  await tapButton(screen, '清空')
  await waitForText(screen, '当前还没有足迹哦~')
})
