/*
 * Shows the visitors that agents have blocked and lifts those blocks. The list and both kinds of
 * removal wait for answers through `visitorAnswers`, and a removal that succeeds loads the list
 * again.
 */
import type { BlockedVisitor } from '@/contract/protection'
import { Settings_preventmal_MultiLang } from '@/www/i18n/main/settings/dialogue/preventmalicious'
import { api } from '@/www/common/requests/api'
import { showConfirm } from '@/www/shared/prompts'
import { blockList, changeOf } from './blockList'

const HOST = 'hostPreventMalicious'

/**
 * This list has no search, so the first argument is ignored and `{}` serves wherever one is
 * required.
 */
const { list, arrive } = blockList<object, BlockedVisitor>((_, page, size) =>
  api.send(HOST, 'blackListPage', { page, size }),
)
const one = changeOf()
const several = changeOf()

export const visitorAnswers = {
  blackListCallback: arrive,
  delblackListCallback: one.arrive,
  batchdelblackListCallback: several.arrive,
}

/** The visitors whom agents have blocked. */
export const blockedVisitors = list

export function unblock(chosen: readonly BlockedVisitor[]): void {
  const { getLngStr } = Settings_preventmal_MultiLang
  const [first] = chosen
  const isSingle = chosen.length === 1
  showConfirm('', getLngStr(isSingle ? 'preventmal_66' : 'preventmal_84'), async () => {
    // One visitor goes by id alone. Several go as two lists, `ids` and `vids`, in which the same
    // position means the same visitor, as both are mapped from `chosen`.
    const done = isSingle
      ? await one.make(() => api.send(HOST, 'delBlackList', { id: first!.id }))
      : await several.make(() =>
          api.send(HOST, 'batchdelBlackList', {
            ids: chosen.map(({ id }) => id),
            vids: chosen.map(({ visitorid }) => visitorid),
          }),
        )
    if (done) void list.load({})
  })
}
