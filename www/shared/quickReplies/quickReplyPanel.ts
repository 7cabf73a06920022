import { shallowReactive } from 'vue'
import type { FastReply, FastReplyGroup, FastReplyPage } from '@/contract/quickReplies'
import { isTooLong } from '@/contract/quickReplyLimits'
import { Main_MultiLang } from '@/www/i18n/main'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip } from '@/www/shared/prompts'
import { copyWithTip } from '@/www/shared/prompts/copyWithTip'
import { viewImage } from '@/www/shared/media/viewers'
import { replyWords } from './replyContent'

export type ReplyOwner = 'personal' | 'enterprise'

export interface ShownGroup extends FastReplyGroup {
  replys: FastReply[]
}

/** What a screen does with quick replies. */
interface Screen {
  search(word: string): Promise<FastReplyPage | null>
  find(id: number): Promise<FastReply | null>
  /** Whether what is open takes a reply of that kind now. */
  canSend(kind: number): boolean
  /** Called at the click; what it gives sends the reply there once it is loaded, though something else may be open then. */
  sender(): ((reply: FastReply) => void) | undefined
  /** Where texts are quoted. */
  box: { isShown(): boolean; setValue(text: string): void; appendValue(text: string): void }
}

export const isText = ({ contenttype }: Pick<FastReply, 'contenttype'>) => contenttype <= 1

/** How the agent wants quick replies to behave; hosts tell it as a number or as its text. */
const isOn = (name: 'fastReplyInitState' | 'fastReplyQuoteWay' | 'fastReplyDbClickSend') =>
  Number(JSConfig.UserSetting?.[name]) === 1

/** The quick replies beside a conversation, a leave message or a work order; `QuickReplyPanel.vue` shows them. */
export function quickReplyPanel({ search, find, canSend, sender, box }: Screen) {
  const take = newestAnswer()
  let hasChosen = false

  /** Who has none of their own sees the company's, until they choose. */
  function show(page: FastReplyPage): void {
    panel.page = page
    if (hasChosen || panel.keyword) return
    const [own, company] = [shownGroups(page, 'personal'), shownGroups(page, 'enterprise')]
    panel.owner = company.length && !own.length ? 'enterprise' : 'personal'
  }

  const panel = shallowReactive({
    owner: 'personal' as ReplyOwner,
    keyword: '',
    page: { groups: [], replys: [] } as FastReplyPage,
    /** Groups that the agent has folded or opened, against how all of them begin. */
    turned: new Set<number>() as ReadonlySet<number>,

    choose(owner: ReplyOwner): void {
      hasChosen = true
      panel.owner = owner
    },

    /** The host has the replies, or newer ones; a search that is under way goes on with them. */
    setPage(page: FastReplyPage): void {
      if (panel.keyword) void panel.search()
      else show(page)
    },

    /** Shows what fits the keyword, or everything without one. */
    async search(keyword = panel.keyword): Promise<void> {
      panel.keyword = keyword
      await take(search(keyword), (page) => {
        if (page) show(page)
      })
    },

    isFolded: ({ id }: FastReplyGroup): boolean =>
      !panel.keyword && isOn('fastReplyInitState') !== panel.turned.has(id),

    turn({ id }: FastReplyGroup): void {
      const turned = new Set(panel.turned)
      if (!turned.delete(id)) turned.add(id)
      panel.turned = turned
    },

    fastreplyCanSend: canSend,

    async fastreplyActions(act: 'send' | 'copy' | 'view', id: number): Promise<void> {
      const send = act === 'send' ? sender() : undefined
      // What the list has goes out at once, in its place among what is written; only single ones come with a picture's address.
      const listed = act === 'view' ? undefined : panel.page.replys.find((reply) => reply.id === id)
      const reply = listed ?? (await find(id))
      if (!reply) return
      if (send && isTooLong(reply)) return showErrorTip(Main_MultiLang.getLngStr('input_tip4'))
      send?.(reply)
      if (act === 'view' && reply.url) viewImage(reply.url)
      if (act === 'copy') copyWithTip(replyWords(reply))
    },

    canQuote: (reply: Pick<FastReply, 'contenttype'>): boolean => isText(reply) && box.isShown(),

    /** Puts the text of a reply into the box, as the agent has chosen; into none that is hidden, with what is begun there. */
    quote(reply: Pick<FastReply, 'contenttype' | 'content'>): void {
      if (!panel.canQuote(reply)) return
      const text = replyWords(reply).trimEnd()
      if (isOn('fastReplyQuoteWay')) box.appendValue(text)
      else box.setValue(text)
    },

    /** A double click quotes the text or sends the reply, as the agent has chosen. */
    fastreplyDbClick(reply: Pick<FastReply, 'id' | 'contenttype' | 'content'>): void {
      if (isOn('fastReplyDbClickSend')) {
        if (canSend(reply.contenttype)) void panel.fastreplyActions('send', reply.id)
      } else panel.quote(reply)
    },
  })
  return panel
}

export type QuickReplies = ReturnType<typeof quickReplyPanel>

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
