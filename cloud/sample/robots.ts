import { settings } from '@/contract/settings'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'
import type { Words } from './words'

const inWriting = 'Hello! Please describe in words what you need and I will do my best to help.'

/** What an AI employee says when it has no answer; what it says by itself is Chinese. */
const english = {
  imgoffreply: inWriting,
  imgfailreply: 'Sorry, I could not make out this picture. Could you describe the problem in words?',
  voiceoffreply: inWriting,
  voicefailreply: 'I could not hear that. Please record it again or write it down.',
  msgs: ['Sorry, I am not sure what you mean.'],
  fallbackguide: 'Tell us briefly what happened and we will help.',
}

/** Gives an AI employee of the sample company what it answers from, and the company's language. */
export function prepareRobot({ store }: Office, t: Words, robotid: number, base: string, fid = 0): void {
  const kbset = t({}, { faqclarifytip: 'Which of these do you mean?' })
  saveSetting(store, 'dialog_prepare', { kbset, kbs: [{ id: base, btype: '0' }], fid }, robotid)
  if (t(true, false)) return
  saveSetting(store, 'dialog_process', { ...settings.dialog_process.preset, ...english }, robotid)
  const reply = 'This conversation has reached its limit. Please start a new one if you need more help.'
  saveSetting(store, 'rate_limit', { ...settings.rate_limit.preset, reply }, robotid)
}
