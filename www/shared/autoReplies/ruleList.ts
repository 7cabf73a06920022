import type { ReplyKind, ReplyRule } from '@/contract/autoReplies'
import { passOutdated } from '@/www/common/requests/joined'
import { showConfirm, showOutcome } from '@/www/shared/prompts'
import { pagedList, rowOf, type FoundPage } from '@/www/shared/lists/pagedList'

/** How a channel keeps its rules; whatever it refuses gives false. */
export interface RuleService<Saved> {
  size?: number
  find(kind: ReplyKind, page: number, size: number): Promise<FoundPage<ReplyRule> | undefined>
  add(rule: Saved): Promise<boolean>
  change(id: number, rule: Saved): Promise<boolean>
  setState(rule: ReplyRule, isopen: 0 | 1): Promise<boolean>
  remove(rule: ReplyRule): Promise<boolean>
}

/** What is told after a change, each as [done, failed]. */
export interface RuleNews {
  saved: readonly [string, string]
  switched: readonly [string, string]
  removed: readonly [string, string]
  /** Asked before a rule is deleted. */
  askRemove: string
}

/**
 * The rules of an account, one kind at a time: `const rules = ruleList(service, news)`, then `rules.show(replyKind.keyword)`.
 * `rules.list` is a paged list.
 */
export function ruleList<Saved>(service: RuleService<Saved>, news: RuleNews) {
  const { size = 20 } = service
  const list = pagedList<ReplyKind, ReplyRule>((kind, page, wanted) => service.find(kind, page, wanted))

  const rules = {
    list,

    show: (kind: ReplyKind): Promise<void> => list.load(kind, { size }),

    /** The rule as it is stored by now: null once it was deleted, nothing if it can't be had. */
    stored: ({ id, kind }: Pick<ReplyRule, 'id' | 'kind'>) =>
      rowOf((page, wanted) => service.find(kind, page, wanted), id),

    async save(rule: Saved, id?: number): Promise<boolean> {
      const isStored = await attempt(() => (id ? service.change(id, rule) : service.add(rule)))
      if (isStored) list.turn(1, size)
      return showOutcome(isStored, news.saved)
    },

    async toggle(rule: ReplyRule): Promise<void> {
      const isopen = rule.isopen ? 0 : 1
      list.rows = list.rows?.map((row) => (row.id === rule.id ? { ...row, isopen } : row))
      const isStored = await attempt(() => service.setState(rule, isopen))
      showOutcome(isStored, news.switched)
      // The answer shows what is stored, also after a refusal.
      if (isStored) list.turn(1, size)
      else list.reload()
    },

    remove(rule: ReplyRule): void {
      showConfirm('', news.askRemove, async () => {
        list.rows = list.rows?.filter(({ id }) => id !== rule.id)
        showOutcome(await attempt(() => service.remove(rule)), news.removed)
        list.reload()
      })
    },
  }
  return rules
}

async function attempt(change: () => Promise<boolean>): Promise<boolean> {
  try {
    return await change()
  } catch (error) {
    passOutdated(error)
    console.error(error)
    return false
  }
}
