import { ref, shallowRef } from 'vue'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { getIdentityStatus, getWithdrawConfig } from '@/common/service/account'
import { getUserAccountChannelInfo } from '@/common/service/withdrawAccount'
import {
  getInvoiceInfo,
  getInvoiceTaxRate,
  getWithdrawalsMinMaxAmount,
  type InvoiceFeeRate,
  type InvoiceInfo,
} from './withdrawRequests'
import { needsInvoice, payeeType, type WithdrawFacts } from './withdrawRules'

async function readFacts(): Promise<WithdrawFacts> {
  const [identity, account, limits, config] = await Promise.all([
    getIdentityStatus(),
    getUserAccountChannelInfo(),
    getWithdrawalsMinMaxAmount(),
    getWithdrawConfig(),
  ])
  return {
    identity: identity.data ?? {},
    account: account.data ?? {},
    limits: limits.data ?? {},
    config: config.data ?? {},
  }
}

/** Loads the gateway's data about the user and their money. `facts` are only replaced when all of it has loaded. */
export function useWithdrawFacts() {
  const facts = shallowRef<WithdrawFacts>()
  const invoiceTaxRateOptions = shallowRef<InvoiceFeeRate[]>([])
  const invoiceInfo = shallowRef<InvoiceInfo>()
  /** Whether some data is missing or may be outdated. No withdrawal may be sent until it has loaded again. */
  const isStale = ref(true)
  const hasFailed = ref(false)
  const requests = trackLatestRequest()
  let currentLoad: Promise<void> | undefined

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
      if (isLatest()) currentLoad = undefined
    }
  }
  /** Never rejects. For a failure, the request client has already shown a toast. */
  function loadWithdrawPage(): Promise<void> {
    isStale.value = true
    hasFailed.value = false
    // If this fails, it is loaded again when the user opens the invoice details.
    loadInvoiceInfo().catch(() => {})
    currentLoad = load(requests.start())
    return currentLoad
  }
  /** Waits until all data has loaded, and resolves with whether that succeeded. */
  async function awaitFacts(): Promise<boolean> {
    if (isStale.value && !currentLoad) void loadWithdrawPage()
    while (currentLoad) await currentLoad
    return !isStale.value
  }

  return {
    facts,
    invoiceTaxRateOptions,
    invoiceInfo,
    isStale,
    hasFailed,
    loadInvoiceInfo,
    loadWithdrawPage,
    awaitFacts,
  }
}
