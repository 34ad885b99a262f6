import { type AllianceType, platformInfo } from '@/base/platforms'
import { findGoods, oddGoods, type SampleGoods, searchGoods } from '../data/goods'
import { linksIn, promote } from '../data/links'
import { posterPicture } from '../data/pictures'
import { fail, family, forUser, type SampleRequest } from '../family'

const isPromoted = (item?: SampleGoods) => item && item !== oddGoods.notPromoted && item !== oddGoods.soldOut

/** Finds the goods in a text: by their links or, if there are none, by their titles. */
const goodsIn = (text: string): SampleGoods[] => {
  const linked = new Set(linksIn(text).flatMap(({ item }) => item ?? []))
  return linked.size ? [...linked] : searchGoods({ filter: ({ title }) => text.includes(title) }).slice(0, 3)
}

const unauthorised = ({ state }: SampleRequest, goods: SampleGoods[]) =>
  [...new Set(goods.map(({ allianceType }) => allianceType))].filter((platform) =>
    state.refusedPlatforms.includes(platform),
  )

export default family({
  'POST /api/convertLink/platformLinkConversion': ({ body, user, state }) => {
    const allianceType = body.allianceType as AllianceType
    if (!platformInfo[allianceType]) fail(1001, '暂不支持该平台')
    if (state.refusedPlatforms.includes(allianceType))
      fail(1003, '平台未授权', `请先完成${platformInfo[allianceType]?.name}授权`)
    // A text from a live room that contains neither a link nor a command text.
    if (body.paramType === 5 && !/https?:|[$￥/]/.test(body.param)) return {}
    const isActivity = body.paramType === 1
    const item = isActivity ? undefined : findGoods(body.productId ?? body.param)
    if (item && !isPromoted(item)) fail(1006, '商品未参与推广', '该商品暂不支持推广，换一件看看吧')
    const place = encodeURIComponent(String(body.param).slice(0, 60))
    const link = promote(allianceType, item?.goodsUrl ?? `/sample/shop/${allianceType}/${place}`, user.inviteCode)
    // These two platforms have their own posters.
    const hasPoster = isActivity && ['ELEME', 'DIDI'].includes(allianceType)
    return hasPoster
      ? { ...link, wxPosterUrl: posterPicture('red-envelope', '天天领红包 每日更新', link.convertedUrl!) }
      : link
  },

  'POST /api/convertLink/dyHcpRecommendGenerateLink': ({ body, user }) => {
    const item = findGoods(body.productOpenId) ?? fail(1006, '商品未参与推广', '该商品暂不支持推广，换一件看看吧')
    const { schemeUrl, convertedCode } = promote('DOUYIN', item.goodsUrl, user.inviteCode)
    return { dy_deeplink: schemeUrl, share_command: convertedCode }
  },

  'POST /api/convertLink/createConversionLink': (request) => {
    const { body, user } = request
    const text = String(body.originalText ?? '')
    const goods = goodsIn(text)
    const authInfo = unauthorised(request, goods)
    if (authInfo.length)
      return { authInfo, platformType: [], successCount: 0, failCount: 0, goodsList: [], activityList: [] }
    // The forms that the user has chosen under 转链. There, a link is the default for JD. Otherwise the
    // text gets the command text.
    const types: number[] | undefined = body.type
    const wantsLink = (platform: AllianceType) => {
      if (!types) return false
      return platform === 'JD' ? !types.includes(12) : types.some((type) => [2, 3, 5, 6, 8, 18, 19].includes(type))
    }
    const links = linksIn(text)
    const converted = links.filter(({ item }) => isPromoted(item))
    const textUrl = converted.reduce((changed, { link, item }) => {
      const { convertedCode, convertedUrl = '' } = promote(item!.allianceType, item!.goodsUrl, user.inviteCode)
      const ownLink = convertedCode && !wantsLink(item!.allianceType) ? convertedCode : convertedUrl
      // A function, because `replace` would interpret the "$" in a command text.
      return changed.replace(link, () => ownLink)
    }, text)
    return {
      platformType: [...new Set(goods.map(({ allianceType }) => allianceType))],
      authInfo: [],
      successCount: converted.length,
      // A text without any link counts as one failure.
      failCount: links.length ? links.length - converted.length : 1,
      specialFlag: 0,
      textUrl,
      // Gift money for Vipshop's goods needs a separate link.
      goodsList: goods
        .filter(isPromoted)
        .map((item) => (item.allianceType === 'VIP' ? { ...item, adCode: item.goodsUrl } : item)),
      activityList: [],
      isUseSupperRed: 1,
    }
  },

  // The app sends the clipboard's text when it comes to the foreground.
  'POST /api/convertLink/getGoodsDetail': (request) => {
    const link = String(request.body.originalText ?? '')
    const goods = goodsIn(link)
    if (!goods.length) return { link, status: 'fail', goodsList: [], authInfo: [] }
    if (!goods.some(isPromoted))
      return { link, status: 'commissionfail', productId: goods[0]!.originGoodsId, goodsList: [], authInfo: [] }
    return { link, status: 'success', goodsList: goods.filter(isPromoted), authInfo: unauthorised(request, goods) }
  },

  'POST /api/convertLink/queryTbSuperRedEnabled': forUser(() => '淘宝超级红包'),
})
