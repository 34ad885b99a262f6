import { ref, shallowRef } from 'vue'
import { latest } from '@/common/answers/latest'
import { getIdentityStatus, getWithdrawConfig } from '@/common/service/account'
import { getUserAccountChannelInfo } from '@/common/service/withdrawAccount'
import { getInvoiceInfo, getInvoiceTaxRate, getWithdrawalsMinMaxAmount, type InvoiceFeeRate, type InvoiceInfo } from './withdrawal'
import { needsInvoice, payeeType, type WithdrawFacts } from './withdrawRules'

async function readFacts(): Promise<WithdrawFacts> {
  const [identity, account, limits, config] = await Promise.all([
    getIdentityStatus(),
    getUserAccountChannelInfo(),
    getWithdrawalsMinMaxAmount(),
    getWithdrawConfig(),
  ])
  return { identity: identity.data ?? {}, account: account.data ?? {}, limits: limits.data ?? {}, config: config.data ?? {} }
}

/** What the gateway tells of the user and his money: all of it, or what was known before. */
export function useWithdrawFacts() {
  const facts = shallowRef<WithdrawFacts>()
  const invoiceTaxRateOptions = shallowRef<InvoiceFeeRate[]>([])
  const invoiceInfo = shallowRef<InvoiceInfo>()
  /** Some of it isn't known, or may no longer be true: nothing may go out before it is loaded again. */
  const isStale = ref(true)
  const hasFailed = ref(false)
  const ask = latest()
  let underWay: Promise<void> | undefined

  async function loadInvoiceInfo(): Promise<void> {
    invoiceInfo.value = (await getInvoiceInfo()).data ?? {}
  }
  async function load(isLatest: () => boolean): Promise<void> {
    try {
      const read = await readFacts()
      if (!isLatest()) return
      facts.value = read
      const rates = needsInvoice(read) ? (await getInvoiceTaxRate(payeeType(read))).data : []
      if (!isLatest()) return
      invoiceTaxRateOptions.value = (rates ?? []).map(({ invoiceFeeRate }) => invoiceFeeRate)
      isStale.value = false
    } catch {
      if (isLatest()) hasFailed.value = true
    } finally {
      if (isLatest()) underWay = undefined
    }
  }
  /** Never fails: the client has said why. */
  function loadWithdrawPage(): Promise<void> {
    isStale.value = true
    hasFailed.value = false
    // Who needs it can ask for it again.
    loadInvoiceInfo().catch(() => {})
    underWay = load(ask())
    return underWay
  }
  /** Waits until all of it is known, and answers whether it is. */
  async function awaitFacts(): Promise<boolean> {
    if (isStale.value && !underWay) void loadWithdrawPage()
    while (underWay) await underWay
    return !isStale.value
  }

  return { facts, invoiceTaxRateOptions, invoiceInfo, isStale, hasFailed, loadInvoiceInfo, loadWithdrawPage, awaitFacts }
}
