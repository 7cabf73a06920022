import { reactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { ShownBody } from '@/contract/visitorLink'
import type { FromVisitorPage, SentBody } from '@/contract/visitorRequests'
import { recall, remember } from './memory'
import { Refusal, upload } from './upload'

const ANSWER_TIME = 10_000
/** Who wrote too often is heard again after so long. */
const PAUSE = 2_000
/** A file with which the line broke so often breaks it again. */
const MOST_BREAKS = 5
/** So long after a break a text waits for a file that was chosen before it. */
const FILE_TIME = 10_000
const worded: readonly SentBody['form'][] = ['txt', 'form', 'leaveform']

/** A message on its way. It stays until the service has told that it is stored. */
export interface Draft {
  clientmsgid: string
  /** The newest message when it was written: a refused one stays there, so that answers still come last. */
  after: number
  /** What goes out; missing until the file is up. */
  body?: SentBody
  /** What the page shows meanwhile. */
  shown: ShownBody
  percent?: number
  /** Written during a break: it doesn't pass the files before it yet. */
  inOrder?: boolean
  /** The code of the refusal, or 0 when the file couldn't be brought to the service. */
  failure?: number
}

/** A file to send, how the page shows it meanwhile, and what goes out once the service has it. */
export interface Attachment {
  file: File
  shown: ShownBody
  body: (name: string) => SentBody
}

interface Connection {
  isOpen(): boolean
  newest(): number
  /** The most bytes of a file. */
  largest(): number
  token(): string
  send(frame: FromVisitorPage): void
  /** It doesn't answer. */
  restart(): void
}

/** The service knows a message again by its id, however often it arrives. */
export function newClientId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(12))
  return `v${[...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('')}`
}

/**
 * Holds what was written until it is stored, and sends it again after every break. One message goes after another, each
 * once the one before is stored or refused: so all arrive, in their order. Texts pass files that are still being uploaded;
 * only what was written during a break goes out as it was written.
 */
export class Outbox {
  readonly drafts: Draft[]
  private readonly attachments = new Map<string, Attachment>()
  /** The message that is on its way, by its id. */
  private sent?: string
  private timer = 0
  private bringing = Promise.resolve()
  /** Goes on with the file whose line broke. */
  private bringAgain?: () => void

  /** `key` is where the browser keeps what is unsent. */
  constructor(
    private readonly key: string,
    private readonly connection: Connection,
  ) {
    this.drafts = reactive(recall<Draft[]>(key) ?? [])
  }

  /** Texts that belong together, as one that is too long for a message. */
  write(texts: readonly string[], below?: number): void {
    for (const [place, text] of texts.entries()) {
      const goesOn = place < texts.length - 1 || undefined
      this.say({ form: 'txt', content: { content: text } }, { form: 'txt', text, below, goesOn })
    }
  }

  say(shown: ShownBody, body: SentBody): void {
    this.add(shown, body)
  }

  attach(attachment: Attachment): void {
    const draft = this.add(attachment.shown)
    if (attachment.file.size > this.connection.largest()) {
      draft.failure = enumErrorCode.limit_error
      return
    }
    this.attachments.set(draft.clientmsgid, attachment)
    this.queue(draft)
  }

  get isWaiting(): boolean {
    return this.drafts.some(({ failure }) => failure === undefined)
  }

  /** Files are on their way, which would be lost with the page. */
  get holdsFiles(): boolean {
    return this.drafts.some(
      ({ clientmsgid, failure }) => failure === undefined && this.attachments.has(clientmsgid),
    )
  }

  retry(draft: Draft): void {
    draft.failure = undefined
    // It goes out after all that was written meanwhile.
    this.drafts.push(...this.drafts.splice(this.drafts.indexOf(draft), 1))
    if (draft.body) this.deliver()
    else this.queue(draft)
  }

  /** The connection stands again; these are the newest messages. */
  resume(stored: readonly { clientmsgid: string; id: number }[]): void {
    this.sent = undefined
    clearTimeout(this.timer)
    for (const { clientmsgid, id } of stored) this.remove(clientmsgid, id)
    this.keepOrder()
    this.deliver()
    this.bringAgain?.()
  }

  private keepOrder(): void {
    const written = this.drafts.filter(({ inOrder }) => inOrder === undefined)
    for (const draft of written) draft.inOrder = true
    window.setTimeout(() => {
      for (const draft of written) draft.inOrder = false
      this.deliver()
    }, FILE_TIME)
  }

  /** It is stored as the message `id`, or no longer wanted. */
  remove(clientmsgid: string, id = 0): void {
    const place = this.drafts.findIndex((draft) => draft.clientmsgid === clientmsgid)
    if (place < 0) return
    this.drafts.splice(place, 1)
    this.attachments.delete(clientmsgid)
    for (const later of this.drafts.slice(place)) later.after = Math.max(later.after, id)
    this.keep()
    this.goOn(clientmsgid)
    // Others may have waited for a file that is discarded.
    if (!id) this.deliver()
  }

  refuse(clientmsgid: string, code: number): void {
    const draft = this.drafts.find((draft) => draft.clientmsgid === clientmsgid)
    if (!draft) return
    if (code === enumErrorCode.ratelimit_error) return this.wait(PAUSE, () => this.goOn(clientmsgid))
    draft.failure = code
    this.keep()
    this.goOn(clientmsgid)
  }

  private add(shown: ShownBody, body?: SentBody): Draft {
    this.drafts.push({ clientmsgid: newClientId(), after: this.connection.newest(), shown, body })
    const draft = this.drafts.at(-1)!
    this.keep()
    if (body) this.deliver()
    return draft
  }

  /** Sends the first that waits, unless another is on its way. */
  private deliver(): void {
    if (this.sent || !this.connection.isOpen()) return
    const waiting = this.drafts.filter(({ failure }) => failure === undefined)
    const draft = waiting.find(({ body }) => body)
    if (!draft || (draft.inOrder && draft !== waiting[0])) return
    this.sent = draft.clientmsgid
    this.connection.send({ kind: 'send', clientmsgid: draft.clientmsgid, body: draft.body! })
    this.wait(ANSWER_TIME, () => this.connection.restart())
  }

  /** The service has answered what was on its way. */
  private goOn(clientmsgid: string): void {
    if (this.sent !== clientmsgid) return
    clearTimeout(this.timer)
    this.sent = undefined
    this.deliver()
  }

  private wait(time: number, then: () => void): void {
    clearTimeout(this.timer)
    this.timer = window.setTimeout(then, time)
  }

  /** One file after another: they arrive in their order, and each as soon as it can. */
  private queue(draft: Draft): void {
    this.bringing = this.bringing.then(() => this.bring(draft))
  }

  private async bring(draft: Draft): Promise<void> {
    const { file, body } = this.attachments.get(draft.clientmsgid)!
    for (let breaks = 1; ; breaks++) {
      try {
        const name = await upload(file, this.connection.token(), (percent) => (draft.percent = percent))
        draft.body = body(name)
        return this.deliver()
      } catch (error) {
        draft.percent = undefined
        if (error instanceof Refusal || breaks === MOST_BREAKS) {
          draft.failure = error instanceof Refusal ? error.code : 0
          return this.deliver()
        }
      }
      const back = new Promise<void>((resolve) => (this.bringAgain = resolve))
      // Messages go another way, which may look well for a while.
      if (this.connection.isOpen()) this.connection.restart()
      await back
    }
  }

  /** Words outlive a closed page; files don't, as their bytes are gone with it. */
  private keep(): void {
    remember(
      this.key,
      this.drafts.filter(({ body }) => body && worded.includes(body.form)),
    )
  }
}
