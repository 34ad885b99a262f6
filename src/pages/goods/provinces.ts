const suffixes = ['维吾尔自治区', '壮族自治区', '回族自治区', '特别行政区', '自治区', '省', '市']

/** Shortens "广西壮族自治区" to "广西". */
function shortProvince(province: unknown): string {
  const name = String(province ?? '').trim()
  const suffix = suffixes.find((ending) => name.endsWith(ending) && name.length > ending.length) ?? ''
  return name.slice(0, name.length - suffix.length)
}

export const shortProvinces = (provinces: unknown): string[] =>
  Array.isArray(provinces) ? provinces.map(shortProvince).filter(Boolean) : []
