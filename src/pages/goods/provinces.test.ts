import { expect, test } from 'vitest'
import { shortProvinces } from './provinces'

test('shortens the names of provinces and leaves out empty ones', () => {
  const sent = [
    '新疆维吾尔自治区',
    '广西壮族自治区',
    '宁夏回族自治区',
    '香港特别行政区',
    '内蒙古自治区',
    ' 广东省 ',
    '北京市',
    '市',
    ' ',
    null,
  ]
  expect(shortProvinces(sent)).toEqual(['新疆', '广西', '宁夏', '香港', '内蒙古', '广东', '北京', '市'])
  expect(shortProvinces(undefined)).toEqual([])
})
