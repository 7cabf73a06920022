import { reactive } from 'vue'
import type { ButtonCopy, FastReply, FastReplyContents, FastReplyKind } from '@/contract/quickReplies'
import { isTooLong, MOST_BUTTONS, MOST_REPLIES } from '@/contract/quickReplyLimits'
import { Settings_quickReply_MultiLang } from '@/www/i18n/main/settings/generalSettings/quickReply'
import { sameId } from '@/www/common/ids'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { openRecord, placeAmong, storedIn } from '@/www/shared/formDialogs/openRecord'
import { showErrorTip } from '@/www/shared/prompts'
import { current } from './buttons'
import {
  groupsOf,
  ownerOf,
  readReplies,
  replyLists,
  scopeOf,
  type Scope,
  type ShownGroup,
} from './replyLists'

const { getLngStr } = Settings_quickReply_MultiLang

const emptyContents = () => ({
  0: '',
  1: '',
  2: undefined as FastReplyContents[2] | undefined,
  3: undefined as FastReplyContents[3] | undefined,
  4: { linkurl: '', imgurl: '', title: '', description: '' },
  5: undefined as FastReplyContents[5] | undefined,
})

/** What the agent has given so far, for each kind of reply its own. */
export interface Draft {
  id: number
  groupid: number
  scope: Scope
  title: string
  kind: FastReplyKind
  contents: ReturnType<typeof emptyContents>
  /** Keys joined by "+". */
  hotkeys: string
  buttons: readonly ButtonCopy[]
}

/** The reply that is being written; without one the list shows. */
export const editor = reactive({
  draft: undefined as Draft | undefined,
  saving: false,
})

/** Tells whether a reply is stored, when the answer has arrived. */
export const replySaved = answersInTurn<boolean>()

/** Old records hold the word instead of nothing. */
const clean = (text: string | null | undefined) => (text === 'null' ? '' : (text ?? ''))

export function draftOf(reply: FastReply): Draft {
  const { id, groupid, title, contenttype: kind, content } = reply
  const contents = emptyContents()
  if (kind <= 1) contents[kind as 0] = content
  else if (kind in contents) contents[kind as 4] = JSON.parse(content) as FastReplyContents[4]
  const buttons = JSON.parse(clean(reply.buttons) || '[]') as ButtonCopy[]
  const scope = scopeOf(reply.ownerid)
  return { id, groupid, scope, title, kind, contents, hotkeys: clean(reply.hotkeys), buttons }
}

export const editReply = (reply: FastReply): void => void (editor.draft = draftOf(reply))

export function newReply(scope: Scope, { id: groupid }: ShownGroup): void {
  // After a search only those that were found count here; the service counts them all.
  const { length } = replyLists[scope].groups.flatMap(({ replys }) => replys)
  if (length >= MOST_REPLIES) return showErrorTip(getLngStr('quickreply_full'))
  const contents = emptyContents()
  editor.draft = { id: 0, groupid, scope, title: '', kind: 0, contents, hotkeys: '', buttons: [] }
}

export const closeEditor = (): void => void (editor.draft = undefined)

export const hasButtons = ({ kind }: Draft): boolean => kind <= 1
export const hasHotkeys = ({ kind, scope }: Draft): boolean => scope === 1 && kind <= 2

/** Uploads end in the draft for which they began, whatever is open by then. */
export const uploads = {
  async picture({ contents }: Draft): Promise<void> {
    const file = await api.invoke('hostQuickReply', 'uploadImage', { istmp: 0, thumb: 1 })
    if (!file?.success) return
    const { url, thumburl = url, name: filename, length } = file
    contents[2] = { url, thumburl, filename, length }
  },

  async cover({ contents }: Draft): Promise<void> {
    const file = await api.invoke('hostQuickReply', 'uploadImage', { istmp: 0, playlength: 0 })
    if (file?.success) contents[4].imgurl = file.url
  },

  async voice({ contents }: Draft): Promise<void> {
    const file = await api.invoke('hostQuickReply', 'uploadVoice', { istmp: 0, playlength: 0 })
    if (!file?.success) return
    const { url, name: content, playlength = 0, length } = file
    contents[5] = { url, content, playlength, length }
  },

  async file({ contents }: Draft): Promise<void> {
    const file = await api.invoke('hostQuickReply', 'uploadFile', { istmp: 0 })
    if (!file?.success) return
    const { url, name, savename, length } = file
    contents[3] = { url, name, savename, length }
  },
}

const missing = {
  2: 'selpic_tip',
  3: 'selfile_tip',
  4: 'linkimg_tip',
  5: 'uploadvoice_tip',
} as const

/** The content as it is stored, or the text that tells what keeps it from being sent. */
function contentOf({ kind, contents }: Draft): { content: string } | { refusal: string } {
  if (kind === 0 || kind === 1) {
    const content = contents[kind]
    return isTooLong({ contenttype: kind, content }) ? { refusal: getLngStr('quickreply_long') } : { content }
  }
  if (kind === 6) return { content: '' }
  let record: object | undefined = contents[kind]
  if (kind === 4) {
    const { linkurl, imgurl, title, description } = contents[4]
    const card = { linkurl: linkurl.trim(), imgurl, title: title.trim(), description: description.trim() }
    record = Object.values(card).every(Boolean) ? card : undefined
  }
  return record ? { content: JSON.stringify(record) } : { refusal: getLngStr(missing[kind]) }
}

/** Saves the reply and goes back to the list, or tells what is missing. What was refused stays to be mended. */
export async function saveReply(draft: Draft, id = draft.id): Promise<void> {
  if (editor.saving) return
  const { groupid, scope, kind } = draft
  const read = contentOf(draft)
  if ('refusal' in read) return showErrorTip(read.refusal)
  const title = draft.title.trim()
  if (!title) return showErrorTip(getLngStr('titlenull_tip'))
  if (!read.content || kind === 6) return showErrorTip(getLngStr('msg_tip'))

  const buttons = hasButtons(draft) ? current(draft.buttons) : []
  const record = {
    id,
    groupid,
    ownerid: ownerOf(scope),
    title,
    contenttype: kind,
    hotkeys: hasHotkeys(draft) ? draft.hotkeys : '',
    buttons: buttons.length ? JSON.stringify(buttons) : '',
    content: read.content,
  }
  editor.saving = true
  const stored = await replySaved
    .after(() => api.send('hostQuickReply', id ? 'editQuickReply' : 'addQuickReply', record))
    .finally(() => (editor.saving = false))
  if (stored && editor.draft === draft) closeEditor()
}

/** A reply in its editor, which colleagues may change meanwhile, or delete with its group. */
export const openReply = (draft: Draft) =>
  openRecord(draft, {
    id: draft.id || undefined,
    find: async (id) => storedIn((await readReplies())?.replys, (reply) => sameId(reply.id, id)),
    draftOf,
    together: [['kind', 'contents']],
    limits: [
      {
        field: 'buttons',
        name: getLngStr('quickreply_47'),
        most: MOST_BUTTONS,
        of: ({ buttons }) => buttons,
      },
    ],
    otherPlace: async () =>
      placeAmong(await groupsOf(draft.scope), draft.groupid, (id) => (draft.groupid = id)),
    save: (id = 0) => saveReply(draft, id),
  })
