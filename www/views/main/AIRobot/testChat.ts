/*
 * Runs a test chat by asking the service for new messages again and again. `start` begins the
 * test, shows what was said before and sets off the loop of `follow` and `ask`; `send` and
 * `restart` join that same loop. The position reached is `seqid`: each request carries it, and an
 * answer counts only if it hasn't moved meanwhile. Messages of the service pass through `toShown`,
 * and what is displayed stands in `state`. `end` has to be called, or the loop goes on.
 */
import { shallowReactive } from 'vue'
import { msgType } from '@/contract/enums'
import type { TestContent, TestExtra, TestMessage } from '@/contract/robotTests'
import { Robot_MultiLang } from '@/www/i18n/main/AIRobot/robot'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showFailed } from '@/www/shared/prompts'

const { getLngStr, lookUp } = Robot_MultiLang

/** How often a test asks for answers that are still on their way. */
const PAUSE = 3_000
/**
 * Keeps the loop from asking without a break when the service names a very short time or none at
 * all.
 */
const LEAST_PAUSE = 100

export interface ShownMessage {
  id: number
  isOwn: boolean
  text: string
  picture?: string
  /** What can be said with a click; an entry of the knowledge has an id. */
  questions: { id: string; text: string }[]
  byAI: boolean
  /** Where an answer comes from. */
  source: string
  clientmsgid: string
}

/**
 * The first mark that fits wins: a greeting is called a greeting even if it also has a source.
 * Unknown sources get a general name.
 */
function sourceOf({ prologue, hot, faqsource }: TestExtra): string {
  if (prologue) return getLngStr('test_greeting')
  if (hot) return getLngStr('test_hot')
  if (!faqsource) return ''
  return lookUp(`test_source_${faqsource.source}`) || getLngStr('test_source_other')
}

const shownTypes: number[] = [msgType.visitormsg, msgType.autoreply, msgType.robotmsg]
/**
 * Counts on over all chats, so an id is never used twice, not even after a restart.
 */
let number = 0

function toShown({ msgtype, clientmsgid, content }: TestMessage): ShownMessage[] {
  // An empty list makes the message vanish in the `flatMap` of `show`.
  if (!shownTypes.includes(msgtype)) return []
  const { content: text = '', list = [], url, extra = '{}' } = JSON.parse(content) as TestContent
  const marks = JSON.parse(extra) as TestExtra
  const source = sourceOf(marks)
  // Only buttons that send something become questions; they get an empty id, as they are no
  // entries of the knowledge.
  const buttons = (marks.buttons ?? []).filter(({ acttype }) => acttype === 'send')
  return [
    {
      id: ++number,
      isOwn: msgtype === msgType.visitormsg,
      text: marks.next ? getLngStr(`test_next_${marks.next}`) : text,
      picture: url,
      questions: [...list, ...buttons.map((button) => ({ id: '', text: button.content || button.title }))],
      byAI: marks.aigenerated === 1 && marks.showailabel === 1,
      source: source && getLngStr('test_from', source),
      clientmsgid,
    },
  ]
}

/** A chat with an AI employee as a visitor would have it; `end` when nobody looks any more. */
export class TestChat {
  readonly state = shallowReactive({
    messages: [] as readonly ShownMessage[],
    suggestions: [] as readonly { id: string; text: string }[],
    isBusy: false,
    /** Answers no longer arrive. */
    isStopped: false,
  })
  private seqid = 0
  private isOver = false
  private next?: ReturnType<typeof setTimeout>
  /** Shorter where the service knows that something is said sooner. */
  private pause = PAUSE
  private readonly take = newestAnswer()
  /** Over once all stands there that was said before. */
  private beginning = Promise.resolve()

  constructor(private readonly robotid: number) {}

  start(): Promise<void> {
    // Kept so that `send` can wait for the latest beginning, also after a restart.
    return (this.beginning = this.begin())
  }

  private async begin(): Promise<void> {
    const { robotid, state } = this
    state.isStopped = false
    const begun = await api.invoke('hostRobotFlow', 'post test/start', { robotid })
    if (begun.error_code !== 0) showFailed()
    this.seqid = begun.data?.seqid ?? 0
    // Without a position nothing was said before, or the start failed, and no history is fetched.
    // The loop begins in either case.
    if (this.seqid) {
      const { error_code, data } = await api.invoke('hostRobotFlow', 'post test/message', { robotid })
      if (error_code === 0) this.show(data.msgs)
      else showFailed(getLngStr('test_history_failed'))
    }
    this.follow()
  }

  private show(messages: readonly TestMessage[]): void {
    const { state } = this
    // A visitor's message can come back from the service though it is shown already; its
    // `clientmsgid` gives it away. Answers aren't held back by this.
    const isKnown = ({ isOwn, clientmsgid }: ShownMessage) =>
      isOwn && state.messages.some((one) => one.clientmsgid === clientmsgid)
    const arrived = messages.flatMap(toShown).filter((message) => !isKnown(message))
    // A new array is needed, since the shallow state doesn't notice a push.
    if (arrived.length) state.messages = [...state.messages, ...arrived]
  }

  private follow(): void {
    // `send` and `begin` call this too; clearing first leaves one timer waiting instead of
    // several.
    clearTimeout(this.next)
    // The next timer is set only after the answer has been handled, so slow requests of the loop
    // don't pile up.
    if (!this.isOver) this.next = setTimeout(() => void this.ask().then(() => this.follow()), this.pause)
  }

  private async ask(): Promise<void> {
    const { robotid, seqid, state } = this
    // Set back before asking, so a shorter pause holds for one round and a failure returns to the
    // usual one.
    this.pause = PAUSE
    const { error_code, data } = await api.invoke('hostRobotFlow', 'post test/sync', { robotid, seqid })
    // Another question may have been answered meanwhile, or the test begun anew.
    if (this.isOver || seqid !== this.seqid) return
    state.isStopped = error_code !== 0
    if (error_code !== 0) return
    this.seqid = data.seqid
    // Kept between 100 and 3000: 40 becomes 100, 700 stays, 9000 becomes 3000, and no value gives
    // 3000.
    this.pause = Math.max(LEAST_PAUSE, Math.min(data.after ?? PAUSE, PAUSE))
    this.show(data.msgs)
  }

  /** Says whether it was sent. */
  async send(text: string, faqid?: string): Promise<boolean> {
    const content = text.trim()
    const { robotid, state } = this
    // One question at a time; a second one is refused until the first request has ended.
    if (!content || state.isBusy) return false
    state.isBusy = true
    // An answer that comes in between would stand there twice.
    await this.beginning.catch(() => undefined)
    const clientmsgid = String(Date.now())
    // An empty id, like that of a button, leaves `extra` empty, so the question goes out as plain
    // text.
    const extra = faqid && JSON.stringify({ faqid })
    const question = { robotid, clientmsgid, contenttype: 0 as const, content, extra }
    const { error_code } = await api
      .invoke('hostRobotFlow', 'post test/send', question)
      .finally(() => (state.isBusy = false))
    if (error_code !== 0) {
      showFailed(getLngStr('test_failed'))
      return false
    }
    state.suggestions = []
    // Asks at once instead of waiting for the timer: the sent question itself isn't added here but
    // arrives with this answer.
    await this.ask()
    this.follow()
    return true
  }

  suggest(question: string): void {
    const { robotid, state } = this
    if (!question.trim()) {
      // Emptying goes through the same `take` as the requests, so it has its place in their order.
      void this.take(Promise.resolve(), () => (state.suggestions = []))
      return
    }
    const found = api.invoke('hostRobotFlow', 'post test/recquestions', { robotid, question })
    void this.take(found, ({ error_code, data }) => {
      if (error_code === 0) state.suggestions = data
    })
  }

  async restart(): Promise<void> {
    const { error_code } = await api.invoke('hostRobotFlow', 'post test/restart', { robotid: this.robotid })
    if (error_code !== 0) return showFailed(getLngStr('test_restart_failed'))
    Object.assign(this.state, { messages: [], suggestions: [] })
    // Back to 0, so a request that left at another position finds it changed and its old messages
    // don't enter the new chat.
    this.seqid = 0
    await this.start()
  }

  end(): void {
    // Final for this object: nothing sets it back. A request still on its way then leaves the
    // state alone, and `follow` sets no more timers.
    this.isOver = true
    clearTimeout(this.next)
  }
}
