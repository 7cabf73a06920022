/*
 * Writes three settings of one robot from their presets, with the phrases and prompts of the
 * language asked for laid over them. Phrases come from one JSON file per language, prompts from
 * textsIn.
 */
import big5 from '@/contract/languages/robotphrases/robotphrases_big5.json'
import en from '@/contract/languages/robotphrases/robotphrases_en.json'
import kr from '@/contract/languages/robotphrases/robotphrases_kr.json'
import th from '@/contract/languages/robotphrases/robotphrases_th.json'
import vi from '@/contract/languages/robotphrases/robotphrases_vi.json'
import { storePrompt } from '@/contract/models'
import { settings } from '@/contract/settings'
import { textsIn } from '../models/texts'
import { saveSetting } from '../settings/records'
import type { Store } from '../store/store'

/**
 * The keys are the codes that lng must match exactly: 'en' finds its phrases, 'EN' finds none and
 * leaves the settings as they are.
 */
const languages = new Map(Object.entries({ big5, en, kr, th, vi }))

/** Lets a new AI employee speak the language of whoever makes it. What holds by itself is Chinese. */
export function speakIn(store: Store, lng: string, robotid: number): void {
  const says = languages.get(lng)
  if (!says) return
  const { dialog_prepare, dialog_process, rate_limit } = settings
  const prompts = textsIn(lng)
  const kbset = { faqclarifytip: says.clarify, prompt: storePrompt(prompts.knowledge) }
  // Here kbset replaces the one of the preset as a whole, so a field that must survive has to be
  // named in kbset above.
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
