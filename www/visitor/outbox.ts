import { reactive } from 'vue'
import type { FromVisitorPage, SentBody, ShownBody } from '@/contract/visitorLink'
import { recall, remember } from './memory'
import { Refusal, upload } from './upload'

const ANSWER_TIME = 10_000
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

/** Holds what was written until it is stored, and sends it again after every break. */
export class Outbox {
  readonly drafts: Draft[]
  private readonly attachments = new Map<string, Attachment>()
  private timer = 0
  private bringing = Promise.resolve()

  /** `key` is where the browser keeps what is unsent. */
  constructor(
    private readonly key: string,
    private readonly connection: Connection,
  ) {
    this.drafts = reactive(recall<Draft[]>(key) ?? [])
  }

  write(text: string): void {
    this.say({ form: 'txt', content: { content: text } }, { form: 'txt', text })
  }

  say(shown: ShownBody, body: SentBody): void {
    this.add(shown, body)
  }

  attach(attachment: Attachment): void {
    const draft = this.add(attachment.shown)
    this.attachments.set(draft.clientmsgid, attachment)
    this.queue(draft)
  }

  retry(draft: Draft): void {
    draft.failure = undefined
    if (draft.body) this.deliver(draft)
    else this.queue(draft)
  }

  /** The connection stands again. */
  deliverAll(): void {
    for (const draft of this.drafts) if (draft.body && draft.failure === undefined) this.deliver(draft)
  }

  /** It is stored, or no longer wanted. */
  remove(clientmsgid: string): void {
    const place = this.drafts.findIndex((draft) => draft.clientmsgid === clientmsgid)
    if (place < 0) return
    this.drafts.splice(place, 1)
    this.attachments.delete(clientmsgid)
    this.keep()
  }

  refuse(clientmsgid: string, code: number): void {
    const draft = this.drafts.find((draft) => draft.clientmsgid === clientmsgid)
    if (draft) draft.failure = code
    this.keep()
  }

  private add(shown: ShownBody, body?: SentBody): Draft {
    this.drafts.push({ clientmsgid: newClientId(), after: this.connection.newest(), shown, body })
    const draft = this.drafts.at(-1)!
    this.keep()
    if (body) this.deliver(draft)
    return draft
  }

  private deliver({ clientmsgid, body }: Draft): void {
    if (!this.connection.isOpen()) return
    this.connection.send({ kind: 'send', clientmsgid, body: body! })
    clearTimeout(this.timer)
    this.timer = window.setTimeout(() => {
      if (this.drafts.some((draft) => draft.body && draft.failure === undefined)) this.connection.restart()
    }, ANSWER_TIME)
  }

  /** One file after another: they arrive in their order, and each as soon as it can. */
  private queue(draft: Draft): void {
    this.bringing = this.bringing.then(() => this.bring(draft))
  }

  private async bring(draft: Draft): Promise<void> {
    try {
      const { file, body } = this.attachments.get(draft.clientmsgid)!
      const name = await upload(file, this.connection.token(), (percent) => (draft.percent = percent))
      draft.body = body(name)
      this.deliver(draft)
    } catch (error) {
      draft.failure = error instanceof Refusal ? error.code : 0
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
