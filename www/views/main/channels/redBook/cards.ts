import { accessway } from '@/contract/enums'
import { sentXiaohongshuCard, xiaohongshuKinds } from '@/contract/marketing'
import { api } from '@/www/common/requests/api'
import { trimAll } from '@/www/common/util/values'
import { pagedList } from '@/www/shared/lists/pagedList'
import { offeredCards, wholePage, type OfferedCard } from '@/www/shared/marketingCards/offered'

interface Search {
  appid: string
  /** Part of the title of notes. */
  title: string
}

const offered = (
  kind: (typeof xiaohongshuKinds)[number],
  records: Parameters<typeof sentXiaohongshuCard>[1][],
) =>
  offeredCards(
    accessway.xiaohongshu,
    records.map((record) => sentXiaohongshuCard(kind, record)),
  )

/** All but the notes of the Xiaohongshu account whose pages are open. */
export const xiaohongshuCards = pagedList<Search, OfferedCard>(async ({ appid }) => {
  const { error_code, data } = await api.invoke('hostChannels', 'post XiaoHongShuSettings:xhscardinit', {
    appid,
  })
  if (error_code !== 0) return undefined
  const [, ...kinds] = xiaohongshuKinds
  return wholePage(kinds.flatMap((kind) => offered(kind, data[kind.list])))
})

/** Its notes, which are many: they come by pages and are found by their title. */
export const xiaohongshuNotes = pagedList<Search, OfferedCard>(async ({ appid, title }, page, size) => {
  const query = { appid, title: trimAll(title), page, size }
  const { error_code, data } = await api.invoke('hostChannels', 'post XiaoHongShuSettings:getnotes', query)
  if (error_code !== 0) return undefined
  return { ...data, rows: offered(xiaohongshuKinds[0], data.list), total: data.count }
})
