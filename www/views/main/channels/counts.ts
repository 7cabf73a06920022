import { shallowRef } from 'vue'
import type { BoundCounts } from '@/contract/channelAccounts'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'

/** The newest counts of the service, and those that stand in the menu. */
let known: Partial<BoundCounts> = {}
const shown = shallowRef<Partial<BoundCounts>>({})

const take = newestAnswer()

/** Asks for the counts; whatever fails leaves those that are known. */
export const askCounts = (): Promise<void> =>
  take(api.invoke('hostChannels', 'get baseinfo'), ({ error_code, data }) => {
    if (error_code === 0) known = data
  })

/** A channel without accounts begins without a number. */
export function showFirstCounts(): void {
  shown.value = { ...known, list: known.list?.filter(({ count }) => count > 0) }
}

export function showCounts(): void {
  shown.value = known
}

const sum = ({ list = [] }: Partial<BoundCounts>) => list.reduce((all, { count }) => all + count, 0)

export const knownCounts = () => ({ ...known, authcount: sum(known) })

export const accountCount = (kind: number): number | undefined =>
  shown.value.list?.find((entry) => entry.kind === kind)?.count
export const accountTotal = (): number => sum(shown.value)
export const appTotal = (): number => shown.value.appstore?.authcount ?? 0
