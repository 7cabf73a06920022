import { reactive } from 'vue'
import { enumErrorCode, visitorStatus } from '@/contract/enums'
import { LONGEST_SUGGESTED } from '@/contract/suggesting'
import type {
  ChatState,
  FirstForm,
  LeaveForm,
  MenuButton,
  ShownMessage,
  ToVisitorPage,
} from '@/contract/visitorLink'
import type { FromVisitorPage, PlatformAct, Rating, VisitedPage } from '@/contract/visitorRequests'
import { attachmentOf } from './attachments'
import { apply, emptyView, newsAfter } from './chatView'
import type { LeaveDraft } from './leaving'
import { recall, remember } from './memory'
import { newClientId, Outbox } from './outbox'
import { partsOf } from './partsOf'
import { ServiceLine } from './serviceLine'
import { upload } from './upload'

/** A picture that the service has, as messages show it. */
const pictureAt = (file: string) => ({ url: new URL(`files/${file}`, location.href).href, thumburl: '' })

const TYPING_SHOWN = 5_000
const TYPING_PAUSE = 1_000
/** Who rests for so long may look at what is suggested. */
const THINKING = 400
/** Taps that follow each other so fast belong together. */
const TAPS = 1_000
/** A person who sends so many messages at once is heard. */
const MOST_PARTS = 8

/** Whether the conversation still offers what was pressed. */
type IsOffered = (state: ChatState) => boolean

/** The conversation of whoever has this page open. `greeting` tells the service who comes. */
export class VisitorChat {
  readonly view = reactive(emptyView())
  readonly outbox: Outbox
  private readonly line: ServiceLine
  private token: string | undefined
  private seen = 0
  private typingTimer = 0
  private pauseTimer = 0
  private thinkingTimer = 0
  private typed = ''
  private tapTimer = 0
  private tapped?: string
  /** What the suggested questions shall be like. */
  private wanted = ''
  private ratingid = ''
  /** What was pressed last. After a break it goes out again, unless the service heard it. */
  private pressed?: { frame: FromVisitorPage; isOffered: IsOffered }

  /** `name` keeps apart what one browser knows of several visitors. */
  constructor(
    greeting: (token: string | undefined, again: boolean) => FromVisitorPage,
    private readonly name = '',
  ) {
    this.token = recall<string>(`${name}token`)
    this.line = new ServiceLine({
      greet: () => greeting(this.token, this.view.connection !== 'new'),
      take: (frame) => this.take(frame),
      lost: () => {
        if (this.view.connection === 'open') this.view.connection = 'lost'
      },
      isInTalk: () => this.view.state.status === visitorStatus.chat || this.outbox.isWaiting,
    })
    this.outbox = new Outbox(`${name}unsent`, {
      isOpen: () => this.view.connection === 'open' && this.line.isOpen,
      newest: () => this.view.messages.at(-1)?.id ?? 0,
      largest: () => this.view.features?.maxsize ?? Infinity,
      token: () => this.token ?? '',
      send: (frame) => this.line.send(frame),
      restart: () => this.line.restart(),
    })
  }

  open(): void {
    // What was seen on one page is seen on all.
    addEventListener('storage', ({ key }) => key === `${this.name}seen` && this.countUnseen())
    this.line.open()
  }

  /** `below` is the message whose button says it: others can have one of the same name. */
  write(text: string, below?: number): void {
    this.typed = ''
    this.suggest('')
    this.outbox.write(this.partsOf(text), below)
  }

  /** How much can be typed: what one message doesn't hold goes out in several. */
  get longest(): number | undefined {
    const { features } = this.view
    return features && features.maxlength * MOST_PARTS
  }

  private partsOf(text: string): string[] {
    return partsOf(text, this.view.features?.maxlength ?? Infinity)
  }

  attachFiles(files: Iterable<File> | undefined | null): void {
    for (const file of files ?? []) this.outbox.attach(attachmentOf(file))
  }

  /** Sends a picture that the service has already. */
  sendStored(file: string): void {
    this.outbox.say({ form: 'img', content: pictureAt(file) }, { form: 'img', file })
  }

  /** Whether a filled-in form is on its way. */
  sends(form: 'form' | 'leaveform'): boolean {
    return this.outbox.drafts.some(({ body, failure }) => body?.form === form && failure === undefined)
  }

  /** Sends what the visitor tells before the conversation. */
  fillIn({ fields }: FirstForm, told: Record<string, string>): void {
    const rows = fields.map(({ key, title }) => ({ title, value: told[key]?.trim() ?? '' }))
    this.view.returned = undefined
    this.outbox.say({ form: 'form', content: { content: JSON.stringify(rows) } }, { form: 'form', told })
  }

  choose(answer: string): void {
    this.ask({ kind: 'choose', answer }, ({ question }) => question?.answers.includes(answer) ?? false)
  }

  /** Asks for the answer behind a button of the menu. Impatient taps on the same one ask for nothing more. */
  press({ name }: MenuButton, place: number): void {
    const isTapped = name === this.tapped
    clearTimeout(this.tapTimer)
    this.tapTimer = window.setTimeout(() => (this.tapped = undefined), TAPS)
    this.tapped = name
    if (isTapped) return
    this.ask({ kind: 'press', appid: this.view.look!.appid, place, name })
  }

  /** Sends the form for who finds nobody. `textTitle` stands before the words themselves. */
  leave({ fields }: LeaveForm, { told, text, pictures }: LeaveDraft, textTitle: string): void {
    const [first = '', ...others] = this.partsOf(text)
    const rows = [
      ...fields.map(({ key, title }) => ({ title, value: told[key]?.trim() ?? '' })),
      { title: textTitle, value: first },
    ]
    const images = pictures.map(({ file }) => pictureAt(file!))
    this.view.returned = undefined
    this.outbox.say(
      { form: 'leaveform', content: { content: JSON.stringify(rows), images: JSON.stringify(images) } },
      { form: 'leaveform', told, text: first, pictures: pictures.map(({ file }) => file!) },
    )
    this.outbox.write(others)
  }

  /** Gives a file to the service, for a form that names it later. */
  bring = (file: File): Promise<string> => upload(file, this.token ?? '', () => undefined)

  /** Tells that the visitor types; what, only where the company wants to see it. */
  type(text: string): void {
    this.typed = text
    if (this.pauseTimer || !text) return
    const { preview, maxlength } = this.view.features ?? {}
    this.line.send({ kind: 'typing', text: preview ? text.slice(0, maxlength) : '' })
    this.pauseTimer = window.setTimeout(() => {
      this.pauseTimer = 0
      if (this.typed !== text) this.type(this.typed)
    }, TYPING_PAUSE)
  }

  /** Asks for questions like what is typed, once the visitor pauses. */
  suggest(text: string): void {
    const wanted = text.trim()
    this.wanted = wanted
    clearTimeout(this.thinkingTimer)
    if (wanted.length < 2 || wanted.length > LONGEST_SUGGESTED || !this.view.state.suggests)
      return void (this.view.suggested = [])
    this.thinkingTimer = window.setTimeout(() => this.line.send({ kind: 'suggest', text: wanted }), THINKING)
  }

  /** The site around the chat shows another page. */
  visitPage(page: VisitedPage): void {
    this.line.send({ kind: 'page', page })
  }

  /** The window that holds the chat was opened. Says whether the service hears of it. */
  tellOpened(): boolean {
    this.line.send({ kind: 'open' })
    return this.line.isOpen
  }

  /** The visitor has the newest message before their eyes. */
  see(): void {
    this.view.unseen = 0
    const newest = this.view.messages.at(-1)?.id ?? 0
    if (newest <= this.seen || this.view.connection !== 'open') return
    this.seen = newest
    remember(`${this.name}seen`, newest)
    this.line.send({ kind: 'read', id: newest })
  }

  loadEarlier(): void {
    const [first] = this.view.messages
    if (!first || this.view.isLoading || !this.view.more) return
    this.view.isLoading = true
    this.line.send({ kind: 'earlier', before: first.id })
  }

  rate(rating: Rating, invitation?: number): void {
    this.ratingid = newClientId()
    this.ask({ kind: 'rate', clientmsgid: this.ratingid, rating, invitation }, ({ mayRate }) => mayRate)
  }

  /** Does what customers of a platform can do beside writing. */
  act(act: PlatformAct): void {
    this.line.send({ kind: 'act', clientmsgid: newClientId(), act })
  }

  /** Tells the service anew who is here. */
  greetAgain(): void {
    this.line.restart()
  }

  /** Asks for an agent while an AI employee answers. */
  askForPerson(): void {
    this.ask({ kind: 'person' }, ({ person }) => person ?? false)
  }

  end(): void {
    this.line.send({ kind: 'end' })
  }

  /** Sends what was pressed; why nothing came of the last press is old then. */
  private ask(frame: FromVisitorPage, isOffered?: IsOffered): void {
    this.view.failure = undefined
    this.pressed = isOffered && { frame, isOffered }
    this.line.send(frame)
  }

  private take(frame: ToVisitorPage): void {
    if (frame.kind === 'refused') {
      if (!frame.clientmsgid || frame.clientmsgid === this.ratingid) this.pressed = undefined
      if (!frame.clientmsgid) return void (this.view.failure = frame.code)
      // The company's rules for ratings have changed since the page was opened.
      if (frame.clientmsgid === this.ratingid) return this.greetAgain()
      return this.refuse(frame.clientmsgid, frame.code)
    }
    if (frame.kind === 'suggested') {
      if (frame.typed === this.wanted) this.view.suggested = frame.questions
      return
    }
    const isFirst = this.view.connection === 'new'
    if (frame.kind === 'message') this.keepPicture(frame.message)
    apply(this.view, frame)
    if (frame.kind === 'welcome' && isFirst) this.countUnseen()
    if (frame.kind === 'message') this.outbox.remove(frame.message.clientmsgid, frame.message.id)
    if (frame.kind === 'typing') this.forgetTyping()
    if (!this.pressed?.isOffered(this.view.state)) this.pressed = undefined
    if (frame.kind !== 'welcome') return
    if (this.pressed) this.line.send(this.pressed.frame)
    this.token = frame.token
    remember(`${this.name}token`, frame.token)
    this.outbox.resume(frame.messages)
  }

  /** A form comes back as it is by now, to be put right with all that was typed. */
  private refuse(clientmsgid: string, code: number): void {
    const { body } = this.outbox.drafts.find((draft) => draft.clientmsgid === clientmsgid) ?? {}
    const isForm = body?.form === 'form' || body?.form === 'leaveform'
    if (!isForm || code === enumErrorCode.ratelimit_error) return this.outbox.refuse(clientmsgid, code)
    this.view.returned = { ...body, failure: code }
    this.outbox.remove(clientmsgid)
    this.greetAgain()
  }

  /** The page has the picture already: the stored copy would leave a gap until it has come. */
  private keepPicture(message: ShownMessage): void {
    const draft = this.outbox.drafts.find(({ clientmsgid }) => clientmsgid === message.clientmsgid)
    if (draft?.shown.form === 'img' && message.side === 'visitor' && message.form === 'img')
      message.content = { ...message.content, thumburl: draft.shown.content.url }
  }

  /** Answers may have come since the visitor had a page open. */
  private countUnseen(): void {
    const seen = recall<number>(`${this.name}seen`) ?? Infinity
    this.view.unseen = newsAfter(this.view.messages, seen)
  }

  /** The agent's window tells again every few seconds, and nothing when it is closed. */
  private forgetTyping(): void {
    clearTimeout(this.typingTimer)
    this.typingTimer = window.setTimeout(() => (this.view.isTyping = false), TYPING_SHOWN)
  }
}
