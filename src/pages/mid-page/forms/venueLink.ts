import {
  applyVenueConversion,
  convertVenueLink,
  fetchVenueActivity,
  isVenueConverted,
  type VenueData,
} from '@/common/midPage/venueConversion'
import type { MidPageModule, MidPageVenue } from '@/common/service/midPage'
import { showLoading, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import type { ModuleForm } from './moduleForm'

type Activity = NonNullable<Awaited<ReturnType<typeof fetchVenueActivity>>>
type Link = Awaited<ReturnType<typeof convertVenueLink>>

const noConversion = { allianceType: '', convertedUrl: '', convertedCode: '', jdCommand: '', venueConverted: false }

/** Finds the link that a venue's button copies, and writes it into the form. `before`: the module as it was. */
export function venueLink(form: ModuleForm, venues: readonly MidPageVenue[], before?: MidPageModule) {
  let activity: Activity | null = null
  /** The venue whose activity was asked for. */
  let askedFor = ''

  function write(link?: Link) {
    const { allianceType, convertedUrl, convertedCode, jdCommand, venueConverted, copyContent } = form
    const data: VenueData = {
      allianceType,
      convertedUrl,
      convertedCode,
      jdCommand,
      venueConverted,
      template_button_copy_content: copyContent,
    }
    applyVenueConversion(data, activity!, link)
    const { template_button_copy_content, ...fields } = data
    Object.assign(form, fields, { copyContent: template_button_copy_content })
  }

  /** Another venue has another link. */
  function choose({ itemKey, coverImage = '', route = '' }: MidPageVenue, venueCustom: boolean) {
    if (String(itemKey) === form.venueKey) return
    activity = null
    askedFor = ''
    Object.assign(form, noConversion, {
      venueKey: String(itemKey),
      venueCustom,
      coverImage,
      copyContent: '',
      link: venueCustom ? '' : route,
    })
    form.toast ||= '复制成功'
  }

  function wanted(): MidPageVenue | undefined {
    const offered = venues.find(({ itemKey }) => String(itemKey) === form.venueKey)
    if (offered) return offered
    const { venueCustom, venueKey, itemKey = venueKey, itemValue, route } = before?.data ?? {}
    const isSame = !venueCustom && form.venueKey && String(venueKey || itemKey) === form.venueKey
    return isSame && (itemValue || route) ? { itemKey, route, itemValue: itemValue as string } : undefined
  }

  /** Fails when the user presses back. */
  async function findActivity(): Promise<void> {
    const venue = wanted()
    if (!venue) {
      form.copyContent = ''
      return toast('请先选择会场')
    }
    const loading = showLoading('获取链接...', { back: 'stays' })
    try {
      activity = await loading.until(fetchVenueActivity(venue))
      askedFor = form.venueKey
      if (activity) write()
      else toast('链接获取失败')
      form.link = venue.route || activity?.activityUrl || ''
    } catch (error) {
      activity = null
      if (loading.left) throw error
      toast('链接获取失败')
    } finally {
      loading.hide()
    }
  }

  async function findOwnLink(): Promise<void> {
    const loading = showLoading('获取专属链接...', { back: 'stays' })
    try {
      const link = await loading.until(convertVenueLink(activity!))
      if (link) write(link)
    } catch (error) {
      if (loading.left) throw error
      if (form.copyContent) toast('专属链接获取失败，已使用无归属链接')
    } finally {
      loading.hide()
    }
    // Some activities have no plain link.
    if (!form.copyContent) toast('链接获取失败')
  }

  /** Sees to the user's own link. Answers whether the venue can be used; else he knows why, or the page asks for his authorisation. */
  async function prepare(): Promise<boolean> {
    if (form.venueCustom) return true
    if (!form.venueKey) {
      toast('请先选择会场')
      return false
    }
    if (!activity || askedFor !== form.venueKey) await findActivity()
    if (!activity) return false
    if (isVenueConverted(form)) return true
    if (activity.allianceType && !(await useUserStore().isAuthorised(activity.allianceType))) return false
    await findOwnLink()
    return true
  }

  /** The same, without asking anew for a link that is there. */
  const show = async (): Promise<boolean> => {
    const isAuthorised = !form.allianceType || useUserStore().isAuth(form.allianceType, true)
    return (isAuthorised && isVenueConverted(form)) || prepare()
  }

  return { choose, prepare, show }
}
