import { accessway } from '@/contract/enums'
import { api } from '@/www/common/requests/api'
import { pagedList } from '@/www/shared/lists/pagedList'
import { offeredCards, wholePage, type OfferedCard } from '@/www/shared/marketingCards/offered'

/** The cards of every kind of the Kuaishou account whose pages are open. */
export const kuaishouCards = pagedList<{ appid: string }, OfferedCard>(async ({ appid }) => {
  const { error_code, data } = await api.invoke('hostChannels', 'post KuaiShouSettings:kscardinit', { appid })
  return error_code === 0 ? wholePage(offeredCards(accessway.kuaishou, data.card)) : undefined
})
