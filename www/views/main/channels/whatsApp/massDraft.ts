import { reactive, ref } from 'vue'
import type { UploadedFile } from '@/contract/answers'
import { contentType, enumErrorCode } from '@/contract/enums'
import {
  askedBy,
  sendingFault,
  type AskedValues,
  type MassSendContent,
  type MassSendTask,
  type SendingFault,
} from '@/contract/massSends'
import { whatsAppProvider, type WhatsAppProvider, type WhatsAppSender } from '@/contract/whatsApp'
import {
  fileNameOf,
  readStored,
  type TemplateExample,
  type TemplateOther,
  type WhatsAppTemplate,
} from '@/contract/whatsAppTemplates'
import { Main_MultiLang } from '@/www/i18n/main'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { serviceTime } from '@/www/common/util/clock'
import { showErrorTip, showFailed, showSuccessTip } from '@/www/shared/prompts'
import { openRecord } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { contentOf, findTask, maySendAgain, templateOf } from './massSends'

const { getLngStr } = WhatsApp_MultiLang

const faultText = (fault: SendingFault): string => getLngStr(`sending_${fault}`)

type StoredFile = Partial<UploadedFile> & Pick<UploadedFile, 'url'>
export type Sender = WhatsAppSender & { platform: WhatsAppProvider }

interface ReplyDraft {
  type: 0 | 1
  /** Both stay while the other is chosen. */
  text: string
  picture: StoredFile | undefined
}

/** What the editor of a mass send holds. */
export interface MassDraft {
  title: string
  sender: Sender | undefined
  recipients: readonly string[]
  template: WhatsAppTemplate | undefined
  /** By the names of the variables. */
  values: TemplateExample
  /** Above the text, where each sending brings its own. */
  file: StoredFile | undefined
  replies: ReplyDraft[]
  isScheduled: 0 | 1
  sendtime: number | undefined
}

const storedAt = (url: string | undefined, displayname = fileNameOf(url ?? '')): StoredFile | undefined =>
  url ? { url, displayname } : undefined

/** A new draft, or that of a stored task but for its template, which `fillTemplate` brings. */
export function massDraft(task?: MassSendTask): MassDraft {
  const isScheduled = task && task.sendtime !== task.createtime
  return reactive<MassDraft>({
    title: task?.title ?? '',
    sender: task && {
      appid: task.appid,
      appname: task.appname,
      openappid: task.openappid,
      platform: task.platform,
    },
    recipients: readStored<string[]>(task?.sendercontent, []),
    template: undefined,
    values: {},
    file: undefined,
    replies: [],
    isScheduled: isScheduled ? 1 : 0,
    sendtime: isScheduled ? task.sendtime : undefined,
  })
}

export const askedOf = ({ template }: MassDraft): AskedValues => askedBy(template?.components ?? '')

/** Begins the parameters anew, with the template's own samples or what was `stored` of a task. */
export function chooseTemplate(draft: MassDraft, template: WhatsAppTemplate, stored?: MassSendContent): void {
  const { file, buttons } = askedBy(template.components)
  const filename = stored?.filename ?? readStored<TemplateOther>(template.other, {}).filename
  const values = { ...readStored<TemplateExample>(template.example, {}), ...stored?.param }
  const replies = buttons.map((_, place): ReplyDraft => {
    const { type = 0, content = '' } = stored?.quickreply?.[place] ?? {}
    return type === 0
      ? { type, text: content, picture: undefined }
      : { type: 1, text: '', picture: storedAt(content) }
  })
  Object.assign(draft, { template, values, file: file && storedAt(values[file.name], filename), replies })
}

/** Each number has templates of its own; who takes back the choice may make it again. */
export function chooseSender(draft: MassDraft, sender: WhatsAppSender | undefined): void {
  draft.sender = sender && { ...sender, platform: whatsAppProvider.chatApp }
  if (!sender || sender.openappid === draft.template?.openappid) return
  Object.assign(draft, { template: undefined, values: {}, file: undefined, replies: [] })
}

/** The numbers that the company has by now; nothing where they don't come. */
async function sendersOf(platform: WhatsAppProvider): Promise<readonly WhatsAppSender[] | undefined> {
  const query = { platform, name: '' }
  const answer = await api.invoke('hostWhatsApp', 'post getappslim', query).catch(() => undefined)
  return answer?.error_code === 0 ? answer.data.apps : undefined
}

/** A stored task with its template, unless that can't be sent any more. */
async function storedDraft(task: MassSendTask): Promise<{ stored: MassDraft; fault?: SendingFault }> {
  const stored = massDraft(task)
  const content = contentOf(task)
  const [template, senders] = await Promise.all([templateOf(content), sendersOf(task.platform)])
  const bound = senders ? senders.find(({ appid }) => appid === task.appid) : task
  if (!bound) stored.sender = undefined
  const fault = template ? sendingFault(template, bound) : bound ? undefined : 'numberUnbound'
  if (template && !fault) chooseTemplate(stored, template, content)
  return { stored, fault }
}

/**
 * Brings the template of a stored task, unless the agent has chosen another one or another sender by then. What can't be
 * sent any more is left empty, and it tells why. It gives what is stored, as more may have been typed meanwhile.
 */
export async function fillTemplate(draft: MassDraft, task: MassSendTask): Promise<MassDraft> {
  const { sender } = draft
  const { stored, fault } = await storedDraft(task)
  if (draft.template || draft.sender !== sender) return stored
  const { template, values, file, replies } = stored
  Object.assign(draft, { sender: stored.sender, template, values, file, replies })
  if (fault) showErrorTip(faultText(fault))
  return stored
}

/** What the preview shows in place of the variables. */
export function shownValues(draft: MassDraft): TemplateExample {
  const { file } = askedOf(draft)
  return { ...draft.values, ...(file && { [file.name]: draft.file?.url ?? '' }) }
}

/** The first thing that is missing, in the order of the form. */
export function refusalOf(draft: MassDraft): Refusal | undefined {
  const { title, sender, recipients, template, values, replies } = draft
  const { header, body, file } = askedOf(draft)
  if (!title.trim()) return { field: 'title', text: getLngStr('message_55') }
  if (!sender) return { field: 'sender', text: getLngStr('message_56') }
  if (!recipients.length) return { field: 'recipients', text: getLngStr('message_57') }
  if (!template) return { field: 'template', text: getLngStr('message_58') }
  if (file && !draft.file?.url)
    return { field: 'file', text: getLngStr(file.format === 'IMAGE' ? 'message_61' : 'contacts_23') }
  const empty = [...header, ...body].find((name) => !values[name]?.trim())
  if (empty) return { field: empty, text: getLngStr('message_59', empty) }
  const place = replies.findIndex(({ type, text, picture }) => !(type ? picture?.url : text.trim()))
  if (place >= 0) {
    const isPicture = replies[place]!.type === 1
    return { field: `reply${place}`, text: getLngStr(isPicture ? 'message_61' : 'message_62') }
  }
  if (draft.isScheduled && !draft.sendtime) return { field: 'sendtime', text: getLngStr('message_63') }
  return undefined
}

function contentIn(draft: MassDraft): MassSendContent {
  const { header, body, file } = askedOf(draft)
  const given = [...header, ...body].map((name) => [name, draft.values[name]!.trim()])
  const param = Object.fromEntries([
    ...given,
    ...(file ? [[file.name, draft.file!.url]] : []),
  ]) as TemplateExample
  const quickreply = draft.replies.map(({ type, text, picture }) => ({
    type,
    content: type ? picture!.url : text.trim(),
  }))
  return {
    tempid: String(draft.template!.id),
    ...(Object.keys(param).length && { param }),
    ...(file && { filename: draft.file!.displayname }),
    ...(quickreply.length && { payload: quickreply.map(({ content }) => content), quickreply }),
  }
}

/** The task as the service takes it; only of a draft that lacks nothing. */
const taskIn = (draft: MassDraft) => ({
  title: draft.title.trim(),
  ...draft.sender!,
  sendertype: 1 as const,
  sendercontent: JSON.stringify(draft.recipients),
  contenttype: contentType.template,
  content: JSON.stringify(contentIn(draft)),
  ...(draft.isScheduled && { sendtime: String(draft.sendtime) }),
})

/** Stores a new task, or the changes of the one with that id. */
export async function saveMassSend(draft: MassDraft, id?: number): Promise<boolean | Refusal> {
  const refusal = refusalOf(draft)
  if (refusal) return refusal
  const task = taskIn(draft)
  const answer = await (id
    ? api.invoke('hostWhatsApp', 'post editmass', { ...task, id })
    : api.invoke('hostWhatsApp', 'post addmass', task))
  const { error_code, description } = answer as typeof answer & { description?: SendingFault }
  if (description)
    return { field: description === 'numberUnbound' ? 'sender' : 'template', text: faultText(description) }
  if (error_code === enumErrorCode.limit_error) showErrorTip(getLngStr('message_67'))
  else if (error_code) showFailed(Main_MultiLang.getLngStr('save_failed'))
  else showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
  return !error_code
}

/** A task in its editor, `opened` as `fillTemplate` gives it; colleagues may change it meanwhile, or send the same. */
export function openMassSend(draft: MassDraft, id?: number, opened?: MassDraft) {
  const since = serviceTime()
  return openRecord(draft, {
    id,
    async find(known: number) {
      const task = await findTask(known)
      return task && (await storedDraft(task)).stored
    },
    draftOf: (stored) => stored,
    opened,
    together: [
      ['template', 'values', 'file', 'replies'],
      ['isScheduled', 'sendtime'],
    ],
    async save(known) {
      const isReady = known === undefined && !refusalOf(draft)
      if (isReady && !(await maySendAgain(draft.template!.id, draft.recipients, since))) return false
      return saveMassSend(draft, known)
    },
  })
}

const callingCodes = [86, 1, 7, 44, 60, 63, 65, 66, 81, 82, 84, 852, 853, 855, 886, 91, 95]
export const callingCodeOptions = () =>
  callingCodes.map((code, place) => ({
    id: `+${code}`,
    name: WhatsApp_MultiLang.lookUp(`message_${82 + place}`),
  }))

/** The one chosen last stays for the next try. */
export const callingCode = ref('')

/** Why a number can't be tried, as it is typed beside its calling code. */
function faultOf(code: string, phone: string): string | undefined {
  if (!code) return getLngStr('message_78')
  if (!phone) return getLngStr('message_79')
  if (phone.startsWith('+')) return getLngStr('message_80')
  return /^\d+$/.test(phone) ? undefined : getLngStr('message_81')
}

/** Brings what the draft would send to one number. */
export async function testMassSend(draft: MassDraft, phone: string): Promise<boolean | Refusal> {
  const code = callingCode.value
  const text = faultOf(code, phone)
  if (text) return { field: code ? 'phone' : 'code', text }
  const test = { phone, code, mass: taskIn(draft) }
  const { error_code } = await api.invoke('hostWhatsApp', 'post sendtest', test)
  if (error_code) showErrorTip(getLngStr('message_33'))
  else showSuccessTip(getLngStr('message_43'))
  return !error_code
}
