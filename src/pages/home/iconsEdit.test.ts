import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

beforeEach(() => localStorage.clear())

async function edit() {
  const screen = await openPage('/pages/home/icons-edit')
  await nav.settled()
  const tap = (label: string) => screen.get(`[aria-label=${label}]`).trigger('click')
  await vi.waitFor(() => screen.get('[aria-label=添加京东]'))
  const favourites = () => screen.findAll('.icons-favourites .icons-cell').map((cell) => cell.text())
  return { screen, tap, favourites }
}
const names = ['淘宝天猫', '京东', '拼多多', '抖音', '唯品会', '快手', '苏宁易购', '闲鱼', '美团外卖']

it('accepts up to nine different icons, and saves them when the user confirms', async () => {
  const { screen, tap, favourites } = await edit()
  await tap('添加京东')
  await tap('添加京东')
  await waitForText(screen, '不能重复添加哦~')
  await tap('移除京东')
  for (const name of names) await tap(`添加${name}`)
  await tap('添加酒店')
  await waitForText(screen, '不能再加啦~')
  expect(favourites()).toEqual(names)
  expect(storage.get('iconsCollectList')).toBeUndefined()

  await tapButton(screen, '完成')
  await tapButton(screen, '确认')
  await vi.waitFor(() =>
    expect(storage.get('iconsCollectList')).toEqual(names.map((name) => expect.objectContaining({ name }))),
  )
})
