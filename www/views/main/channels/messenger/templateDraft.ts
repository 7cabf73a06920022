/*
 * Turns message templates into drafts for a form and back into the content that the service
 * stores. Reading goes through templateDraft, which converts each button; writing goes through
 * contentOf, which checks nothing. saveTemplate therefore looks for the first gap beforehand and
 * posts only if there is none. openTemplate hands openRecord the steps to find, convert and save a
 * template, along with the limit on its buttons.
 */
import { enumErrorCode } from '@/contract/enums'
import { contentKind } from '@/contract/messenger'
import {
  buttonReply,
  MOST_BUTTONS,
  templateKind,
  type MessengerTemplateRecord,
  type TemplateButton,
  type TemplateContent,
  type TemplateKind,
} from '@/contract/messengerTemplates'
import { Messenger_MultiLang } from '@/www/i18n/main/channels/messenger'
import { api } from '@/www/common/requests/api'
import { isURL } from '@/www/common/util/browser'
import { trimAll } from '@/www/common/util/values'
import { tellOutcome } from '@/www/shared/prompts'
import type { ChosenFile } from './messageDraft'
import { openRecord } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { codeOf, countryOf, type Country } from './callingCodes'

const { getLngStr } = Messenger_MultiLang
const { generic, media } = templateKind

/** The fields of all types; each type shows its own. */
export interface ButtonDraft {
  type: TemplateButton['type']
  title: string
  url: string
  /** What pressing it says: a text or a picture. */
  says: '0' | '1'
  text: string
  picture?: ChosenFile
  country: Country
  phone: string
}

export const newButton = (type: TemplateButton['type']): ButtonDraft => ({
  type,
  title: '',
  url: '',
  says: contentKind.text,
  text: '',
  country: 'cn',
  phone: '',
})

/**
 * The way back from toButton: it starts from an empty draft of the same type, so the fields of
 * other types hold their defaults.
 */
function buttonDraft(button: TemplateButton): ButtonDraft {
  const draft = { ...newButton(button.type), title: button.title }
  if (button.type === 'web_url') return { ...draft, url: button.url }
  // The country is found by its code, so a number saved under ca comes back under us: both have
  // +1, and us is listed first. An unknown code gives cn.
  if (button.type === 'phone_number')
    return { ...draft, country: countryOf(button.code), phone: button.payload }
  // What remains is a postback, whose payload is itself JSON with a kind and a content.
  const said = buttonReply.parse(button.payload)
  return said.contenttype === contentKind.text
    ? { ...draft, text: said.content }
    : { ...draft, says: said.contenttype, picture: said.content }
}

/** What the fields of a new template show, or of a stored one. */
export const templateDraft = (kind: TemplateKind, record?: MessengerTemplateRecord) => ({
  id: Number(record?.id ?? 0),
  kind,
  title: record?.title ?? getLngStr('title'),
  subtitle: record?.content.subtitle ?? '',
  action: record?.content.action ?? '',
  contenttype: record?.content.contenttype ?? '0',
  file: record?.content.url
    ? { url: record.content.url, thumburl: record.content.thumburl ?? '' }
    : (undefined as ChosenFile | undefined),
  buttons: record?.content.buttons.map(buttonDraft) ?? [],
})

export type TemplateDraft = ReturnType<typeof templateDraft>

/**
 * Writes only what belongs to the button's type. A url typed before the type was changed stays in
 * the draft and is not sent.
 */
function toButton({ type, title, url, says, text, picture, country, phone }: ButtonDraft): TemplateButton {
  const name = title.trim()
  if (type === 'web_url') return { type, title: name, url: trimAll(url) }
  if (type === 'phone_number') return { type, title: name, code: codeOf(country), payload: trimAll(phone) }
  const said = { url: picture?.url ?? '', thumburl: picture?.url ?? '', attachmentid: '' }
  // A picture is turned into text here and wrapped once more in the payload below, so it is JSON
  // within JSON; a text such as ' Hi ' goes in as 'Hi'.
  const content = says === contentKind.text ? text.trim() : JSON.stringify(said)
  return { type, title: name, payload: JSON.stringify({ contenttype: says, content }) }
}

/** The content that the draft makes, finished or not: the preview shows it too. */
export function contentOf(draft: TemplateDraft): TemplateContent {
  const { kind, contenttype, file } = draft
  const buttons = draft.buttons.map(toButton)
  const files = { url: file?.url ?? '', thumburl: file?.thumburl ?? '' }
  if (kind === media) return { contenttype, ...files, buttons }
  // A kind that is neither media nor generic has only buttons; its title isn't part of the
  // content, as saveTemplate sends it separately.
  if (kind !== generic) return { buttons }
  return { ...files, subtitle: draft.subtitle.trim(), action: trimAll(draft.action), buttons }
}

/**
 * The text must name http or https itself, in small or capital letters: 'example.com' is refused
 * whatever isURL says of it.
 */
const isLink = (text: string) => /^https?:\/\//i.test(text) && isURL(text)

/** Under which name the field of a button stands in the form. */
export const buttonField = (place: number, field: 'title' | 'content') => `button-${place}-${field}`

function wrongButton(draft: ButtonDraft, place: number): Refusal | undefined {
  // One name serves whatever the button shows below its title, be it an address, a text or a
  // picture.
  const content = buttonField(place, 'content')
  if (!draft.title.trim())
    return { field: buttonField(place, 'title'), text: getLngStr('button_text_missing') }
  if (draft.type === 'web_url' && !isLink(trimAll(draft.url)))
    return { field: content, text: getLngStr('button_url_wrong') }
  if (draft.type !== 'postback') return undefined
  // Only the chosen kind of reply counts: a picture left over from before doesn't make up for an
  // empty text.
  if (draft.says === contentKind.text)
    return draft.text.trim() ? undefined : { field: content, text: getLngStr('button_message_missing') }
  return draft.picture ? undefined : { field: content, text: getLngStr('button_picture_missing') }
}

/** The first thing that the template still lacks. */
function wrong(draft: TemplateDraft): Refusal | undefined {
  const { kind, title, file, contenttype, buttons } = draft
  // Trimmed as contentOf does it, so that the check sees the same link that will be sent.
  const action = trimAll(draft.action)
  if (!title.trim()) return { field: 'title', text: getLngStr('title_missing') }
  if (kind === generic && !file) return { field: 'file', text: getLngStr('cover_missing') }
  // The link is optional, so an empty one passes; one that was typed has to be valid.
  if (kind === generic && action && !isLink(action)) return { field: 'action', text: getLngStr('link_wrong') }
  // For media, contenttype tells a video ('1') from a picture, and the message names the one that
  // is missing.
  if (kind === media && !file)
    return { field: 'file', text: getLngStr(contenttype === '1' ? 'video_missing' : 'picture_missing') }
  for (const [place, button] of buttons.entries()) {
    // Places count from 0, so a missing title on the second button is reported at
    // 'button-1-title'.
    const refusal = wrongButton(button, place)
    if (refusal) return refusal
  }
  // An empty list passes the loop without a refusal, so it needs this check of its own.
  return buttons.length ? undefined : { field: 'buttons', text: getLngStr('buttons_least') }
}

export async function saveTemplate(appid: string, draft: TemplateDraft): Promise<boolean | Refusal> {
  const refusal = wrong(draft)
  if (refusal) return refusal
  // The request calls the kind of the template contenttype. The contenttype of the draft is
  // another value: it goes inside the content, and only for media.
  const { id, kind: contenttype, title } = draft
  // The content travels as JSON text within the request, built from the same function that serves
  // the preview.
  const request = { appid, id, contenttype, title: title.trim(), content: JSON.stringify(contentOf(draft)) }
  const answer = api.invoke('hostLine', 'post messenger/tempsave', request)
  return tellOutcome(answer)
}

/** Somebody else may change or delete it while it is open. */
export const openTemplate = (appid: string, draft: TemplateDraft) =>
  openRecord(draft, {
    id: draft.id || undefined,
    async find(id) {
      const request = { appid, id: String(id) }
      const { error_code, data } = await api.invoke('hostLine', 'post messenger/tempget', request)
      // As with notifications, null means that the template is gone and undefined that it could
      // not be fetched.
      if (error_code === enumErrorCode.param_error) return null
      return error_code ? undefined : data.model
    },
    // The kind comes from the open draft, because templateDraft takes it as an argument and
    // doesn't read it from the record.
    draftOf: (record) => templateDraft(draft.kind, record),
    together: [['contenttype', 'file']],
    limits: [
      { field: 'buttons', name: getLngStr('buttons'), most: MOST_BUTTONS, of: ({ buttons }) => buttons },
    ],
    // Saves the draft under the id that openRecord passes, or under 0 for a template that has none
    // yet.
    save: (id = 0) => saveTemplate(appid, { ...draft, id }),
  })
