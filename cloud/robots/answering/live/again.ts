/*
 * Sends one follow-up when a visitor falls silent after an AI employee has spoken. The order is
 * placed with the last message of that moment and runs after the configured delay; a newer message
 * or a session no longer served makes it void. The words come from the model or from a fixed line,
 * and the conversation's memory keeps a second follow-up from going out.
 */
import { usualSkills } from '@/contract/robots'
import { job } from '@/cloud/ground/jobs/job'
import { askAt, saysNothing } from '@/cloud/language/models/asking'
import { inventsDetail } from '@/cloud/language/models/keepingTo'
import { markdownAsMarkup } from '@/cloud/language/models/markdown'
import type { Office } from '../../../office'
import { recordAnswers } from '../../analysis/record'
import { readSetting } from '@/cloud/ground/settings/records'
import { formatted, text, type Reply } from '../replies'
import { keepInMind, remember } from '../memory'
import { modelOf } from '../models/model'
import { lastMessage, served, speak, type Served } from './speaking'
import { saidIn, sourceOf } from '../models/writing'
import { isClosing, languageOf } from '@/cloud/language/words/smallTalk'

const lines = {
  zh: '请问还有什么可以帮您的吗？',
  other: 'Is there anything else I can help you with?',
}

const instruction = `你是一名在线客服，访客有一段时间没有回复了。请根据上文判断是否需要追问。
需要时，用访客的语言写一句简短、自然的追问，紧扣访客关心的问题；不要重复已经说过的话，不要编造信息。只输出这句话。
访客的问题已经解决，或已经道谢、道别时，只输出 0。`

/** What could be asked now: a line of the model's, or the usual one where it doesn't find any; nothing when that's best. */
async function questionFor(office: Office, talk: Served, signal: AbortSignal): Promise<Reply | undefined> {
  const place = modelOf(office, talk.robotid)
  const { showlabel: showailabel } = readSetting(office.store, 'dialog_process', talk.robotid)
  const said = saidIn(office.store, talk.sessionid)
  try {
    if (place) {
      const messages = [
        { role: 'system' as const, content: instruction },
        ...said.slice(-10),
        { role: 'user' as const, content: '（访客没有回复）' },
      ]
      const line = await askAt(place, messages, signal)
      // Here the model has judged that nothing should be asked, so the fixed line isn't tried
      // either.
      if (saysNothing(line)) return undefined
      // A line that fails this check is dropped, and the fixed wording below takes over, as it
      // does without a model or after an error.
      if (!inventsDetail(line, sourceOf(said)))
        return formatted(markdownAsMarkup(line), { aigenerated: 1, showailabel })
    }
  } catch (error) {
    office.log.error('asking a silent visitor', error)
  }
  const heard = said.findLast(({ role }) => role === 'user')?.content ?? ''
  if (isClosing(heard)) return undefined
  const isChinese = ['cn', 'big5'].includes(languageOf(heard, served(office, talk)?.lng))
  return text(isChinese ? lines.zh : lines.other)
}

/** Asks once more when a visitor doesn't reply, once in a conversation. */
export const askingAgain = job<Served & { after: number }>({
  name: 'robot asks again',
  atOnce: 10,
  async work(office, { after, ...talk }, { signal, finish }) {
    const { store } = office
    // Checked twice: before the model is asked, to spare a needless call, and again in `finish`,
    // because a message can arrive while the model writes.
    const silent = () => (lastMessage(office, talk.sessionid) === after ? served(office, talk) : undefined)
    const line = silent() && (await questionFor(office, talk, signal))
    finish(() => {
      const session = silent()
      // Read only now, since it is written back whole: a copy from before the model call would
      // undo what changed meanwhile.
      const memory = remember(store, talk.sessionid)
      if (!session || !line || memory.hasAsked) return
      keepInMind(store, talk.sessionid, { ...memory, hasAsked: true })
      const answers = speak(office, session, talk.robotid, [line])
      recordAnswers(office, session, { robotid: talk.robotid, answers })
    })
  },
})

export function waitForReply(office: Office, talk: Served): void {
  const skill = {
    ...usualSkills.autoask,
    ...readSetting(office.store, 'skills_config', talk.robotid).autoask,
  }
  if (!skill.enabled || remember(office.store, talk.sessionid).hasAsked) return
  // The delay is set in seconds and ordered in milliseconds: 30 becomes 30,000.
  const order = { after: skill.delayseconds * 1_000, about: talk.sessionid }
  office.jobs.add(askingAgain, { ...talk, after: lastMessage(office, talk.sessionid) }, order)
}
