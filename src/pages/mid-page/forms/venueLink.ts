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

/**
 * Finds the link that a venue's button copies, and writes it into the form. `before` is the module before this edit.
 */
export function venueLink(form: ModuleForm, venues: readonly MidPageVenue[], before?: MidPageModule) {
  let activity: Activity | null = null
  /** The key of the venue whose activity was loaded. */
  let loadedVenueKey = ''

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

  /** Selects a venue, and removes the link of the previous one. */
  function choose({ itemKey, coverImage = '', route = '' }: MidPageVenue, venueCustom: boolean) {
    if (String(itemKey) === form.venueKey) return
    activity = null
    loadedVenueKey = ''
    Object.assign(form, noConversion, {
      venueKey: String(itemKey),
      venueCustom,
      coverImage,
      copyContent: '',
      link: venueCustom ? '' : route,
    })
    form.toast ||= '复制成功'
  }

  /** Returns the selected venue. If it is no longer offered, its data comes from the module before this edit. */
  function chosenVenue(): MidPageVenue | undefined {
    const offered = venues.find(({ itemKey }) => String(itemKey) === form.venueKey)
    if (offered) return offered
    const saved = before?.data
    if (!saved || saved.venueCustom || !form.venueKey) return undefined
    const { itemValue, route } = saved
    const itemKey = saved.venueKey || saved.itemKey
    if (String(itemKey) !== form.venueKey || !(itemValue || route)) return undefined
    return { itemKey, route, itemValue: itemValue as string }
  }

  /** Rejects when the user presses back. */
  async function findActivity(): Promise<void> {
    const venue = chosenVenue()
    if (!venue) {
      form.copyContent = ''
      return toast('请先选择会场')
    }
    const loading = showLoading('获取链接...', { back: 'stays' })
    try {
      activity = await loading.until(fetchVenueActivity(venue))
      loadedVenueKey = form.venueKey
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

  /**
   * Loads the user's own link. Resolves with whether the venue can be used. If it can't, the user has seen a toast, or
   * the page for the missing authorisation opens.
   */
  async function prepare(): Promise<boolean> {
    if (form.venueCustom) return true
    if (!form.venueKey) {
      toast('请先选择会场')
      return false
    }
    if (!activity || loadedVenueKey !== form.venueKey) await findActivity()
    if (!activity) return false
    if (isVenueConverted(form)) return true
    if (activity.allianceType && !(await useUserStore().ensureAuthorised(activity.allianceType))) return false
    await findOwnLink()
    return true
  }

  /** Like `prepare`, but doesn't load the link again if the form already has it. */
  const show = async (): Promise<boolean> => {
    const isAuthorised = !form.allianceType || useUserStore().hasAuthorised(form.allianceType)
    return (isAuthorised && isVenueConverted(form)) || prepare()
  }

  return { choose, prepare, show }
}
