import { shallowReactive } from 'vue'
import type { FastReply, FastReplyGroup, FastReplyPage } from '@/contract/quickReplies'
import { api } from '@/www/modules/common/requests/api'
import { newestAnswer } from '@/www/modules/common/requests/newestAnswer'
import { JSConfig } from '@/www/modules/main/config/config'

export type ReplyOwner = 'personal' | 'enterprise'

export interface ShownGroup extends FastReplyGroup {
  replys: FastReply[]
}

const take = newestAnswer()

/** The quick replies beside the conversation. */
export const quickReply = shallowReactive({
  owner: 'personal' as ReplyOwner,
  keyword: '',
  page: { groups: [], replys: [] } as FastReplyPage,
  /** Groups that the agent has folded or opened, against how all of them begin. */
  turned: new Set<number>() as ReadonlySet<number>,

  /** The host has the replies, or newer ones; a search that is under way goes on with them. */
  setPage(page: FastReplyPage): void {
    if (quickReply.keyword) void quickReply.search()
    else quickReply.page = page
  },

  /** Shows what fits the keyword, or everything without one. */
  async search(keyword = quickReply.keyword): Promise<void> {
    quickReply.keyword = keyword
    await take(api.invoke('hostChat', 'fastreplySearch', keyword), (page) => {
      if (page) quickReply.page = page
    })
  },

  isFolded: ({ id }: FastReplyGroup): boolean =>
    !quickReply.keyword && Boolean(JSConfig.UserSetting?.fastReplyInitState) !== quickReply.turned.has(id),

  turn({ id }: FastReplyGroup): void {
    const turned = new Set(quickReply.turned)
    if (!turned.delete(id)) turned.add(id)
    quickReply.turned = turned
  },
})

const inOrder = <T extends { seq: number }>(list: readonly T[]) => list.toSorted((a, b) => a.seq - b.seq)

/** The groups of the company or of the agent, each with its replies; empty ones are left out. */
export function shownGroups({ groups, replys }: FastReplyPage, owner: ReplyOwner): ShownGroup[] {
  const sorted = inOrder(replys)
  return inOrder(groups)
    .filter(({ op }) => (Number(op) === 0) === (owner === 'enterprise'))
    .map((group) => ({
      ...group,
      replys: sorted.filter(
        ({ groupid, ownerid }) => groupid === group.id && Number(ownerid) === Number(group.op),
      ),
    }))
    .filter((group) => group.replys.length > 0)
}
