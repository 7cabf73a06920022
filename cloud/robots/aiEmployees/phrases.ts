import big5 from '@/contract/languages/robotphrases/robotphrases_big5.json'
import bn from '@/contract/languages/robotphrases/robotphrases_bn.json'
import cn from '@/contract/languages/robotphrases/robotphrases_cn.json'
import de from '@/contract/languages/robotphrases/robotphrases_de.json'
import en from '@/contract/languages/robotphrases/robotphrases_en.json'
import id from '@/contract/languages/robotphrases/robotphrases_id.json'
import ja from '@/contract/languages/robotphrases/robotphrases_ja.json'
import kr from '@/contract/languages/robotphrases/robotphrases_kr.json'
import pt from '@/contract/languages/robotphrases/robotphrases_pt.json'
import ru from '@/contract/languages/robotphrases/robotphrases_ru.json'
import th from '@/contract/languages/robotphrases/robotphrases_th.json'
import tr from '@/contract/languages/robotphrases/robotphrases_tr.json'
import vi from '@/contract/languages/robotphrases/robotphrases_vi.json'
import { storePrompt } from '@/contract/models'
import { settings } from '@/contract/settings'
import { textsIn } from '@/cloud/language/models/texts'
import { saveSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'

const languages = new Map(Object.entries({ big5, en, kr, th, vi }))

/** Lets a new AI employee speak the language of whoever makes it. What holds by itself is Chinese. */
export function speakIn(store: Store, lng: string, robotid: number): void {
  const says = languages.get(lng)
  if (!says) return
  const { dialog_prepare, dialog_process, rate_limit } = settings
  const prompts = textsIn(lng)
  const kbset = { faqclarifytip: says.clarify, prompt: storePrompt(prompts.knowledge) }
  saveSetting(store, 'dialog_prepare', { ...dialog_prepare.preset, kbset }, robotid)
  const process = {
    ...dialog_process.preset,
    imgoffreply: says.in_writing,
    imgfailreply: says.no_picture,
    voiceoffreply: says.in_writing,
    voicefailreply: says.no_voice,
    msgs: [says.unsure],
    fallbackguide: says.guide,
    prompt: storePrompt(prompts.chat),
  }
  saveSetting(store, 'dialog_process', process, robotid)
  saveSetting(store, 'rate_limit', { ...rate_limit.preset, reply: says.limit }, robotid)
}

type Phrase = keyof typeof en

const { imgoffreply: inWriting } = settings.dialog_process.preset
/** By the languages of visitors. */
const forVisitors = new Map(Object.entries({ cn, big5, bn, de, en, id, ja, ko: kr, pt, ru, th, tr, vi }))
const phrases = new Map<string, Phrase>([
  [inWriting, 'in_writing'],
  // As earlier versions worded it for new AI employees, who keep it.
  ['Tell us briefly what happened and we will help.', 'guide'],
  ...[...forVisitors.values()].flatMap((says) =>
    Object.entries(says).map(([phrase, written]) => [written, phrase as Phrase] as const),
  ),
])

/**
 * What a visitor is told: in their language, as far as that is known, where the company has left it as the system words it,
 * otherwise as it is written.
 */
export function phraseFor(written: string, lng = ''): string {
  const phrase = lng && phrases.get(written)
  return phrase ? (forVisitors.get(lng) ?? en)[phrase] : written
}
