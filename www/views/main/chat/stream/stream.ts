import { shallowReactive, shallowRef, triggerRef, type ShallowRef } from 'vue'
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'

/** How far an upload is, where a message stands for a file on its way. */
export interface UploadState {
  state: 'connecting' | 'running' | 'checking' | 'done' | 'failed' | 'refused'
  percent: number
  /** What the service said against it. */
  why?: string
}

interface Shown {
  readonly message: Message
  readonly translation?: 'running' | 'failed'
  readonly upload?: UploadState
}

/**
 * A message as the stream shows it, replaced whole when it changes. What can change stands in one reference: ten thousand
 * entries that are followed field by field make the page pause while it is scrolled.
 */
export class MessageEntry {
  private readonly shown: ShallowRef<Shown>

  constructor(
    readonly kind: 'left' | 'right' | 'centre' | 'typing',
    message: Message,
    readonly key = nextKey(),
  ) {
    this.shown = shallowRef({ message })
  }

  get message(): Message {
    return this.shown.value.message
  }
  set message(message) {
    this.change({ message })
  }

  /** A translation is asked for, or could not be had; the text itself is `message.translate`. */
  get translation(): 'running' | 'failed' | undefined {
    return this.shown.value.translation
  }
  set translation(translation) {
    this.change({ translation })
  }

  get upload(): UploadState | undefined {
    return this.shown.value.upload
  }
  set upload(upload) {
    this.change({ upload })
  }

  private change(changed: Partial<Shown>): void {
    this.shown.value = { ...this.shown.value, ...changed }
  }
}

/** The line that loads the visitor's conversation before the first one shown. */
export interface EarlierEntry {
  readonly key: number
  readonly kind: 'earlier'
  readonly visitorid: string
  readonly sessionid: string
  loading: boolean
}

/** The pages through which the visitor came, and the line between two conversations. */
interface FixedEntry {
  readonly key: number
  readonly kind: 'pages' | 'divider'
}

export type StreamEntry = MessageEntry | EarlierEntry | FixedEntry

let lastKey = 0
export const nextKey = (): number => ++lastKey

/** What the open conversation shows from top to bottom. The array changes in place. */
export const stream = shallowRef<StreamEntry[]>([])

/** The messages shown that offer actions and can be quoted, by `msgid` in the order of their first showing. */
export const currentMessages: Map<string, Message> = shallowReactive(new Map<string, Message>())

/** Message entries by `msgid` and by `clientmsgid`. */
const byId = new Map<string, MessageEntry>()

const idsOf = ({ msgid, clientmsgid }: Message) => [msgid, clientmsgid].filter(Boolean)

export const isMessage = (entry: StreamEntry): entry is MessageEntry => entry instanceof MessageEntry

export const findEntry = (id: string): MessageEntry | undefined => byId.get(id)

export function clearStream(): void {
  currentMessages.clear()
  byId.clear()
  stream.value = []
}

const isFile = ({ upload, message }: MessageEntry) =>
  upload || message.contenttype === contentType.sliceupload

/** Texts that the service hasn't stored yet stay below what it has, and what the visitor types stays last. */
function endOfStored(entries: readonly StreamEntry[]): number {
  const waits = (entry: StreamEntry) =>
    entry.kind === 'typing' ||
    (entry.kind === 'right' && !entry.message.seqid && entry.message.state === 1 && !isFile(entry))
  return entries.findLastIndex((entry) => !waits(entry)) + 1
}

/** Adds the entry of a message at its place near the end. */
export function addMessage(entry: MessageEntry): void {
  const { seqid } = entry.message
  const entries = stream.value
  for (const id of idsOf(entry.message)) byId.set(id, entry)
  entries.splice(seqid ? endOfStored(entries) : entries.length, 0, entry)
  triggerRef(stream)
}

/** Adds entries at the end, or those of earlier conversations at the top. */
export function addEntries(entries: readonly StreamEntry[], place: 'top' | 'end'): void {
  if (!entries.length) return
  for (const entry of entries) {
    if (isMessage(entry)) for (const id of idsOf(entry.message)) byId.set(id, entry)
  }
  if (place === 'top') stream.value = [...entries, ...stream.value]
  else {
    // Spread arguments would overflow the stack with the longest conversations.
    for (const entry of entries) stream.value.push(entry)
    triggerRef(stream)
  }
}

export function removeEntry(entry: StreamEntry): void {
  const index = stream.value.lastIndexOf(entry)
  if (index < 0) return
  if (isMessage(entry)) {
    for (const id of idsOf(entry.message)) byId.delete(id)
    currentMessages.delete(entry.message.msgid)
  }
  stream.value.splice(index, 1)
  triggerRef(stream)
}

/** Shows a newer copy of a message in the place of the former one. */
export function replaceMessage(entry: MessageEntry, message: Message): void {
  for (const id of idsOf(message)) byId.set(id, entry)
  entry.message = message
  if (currentMessages.has(message.msgid)) currentMessages.set(message.msgid, message)
}

/** The newest message shown that offers actions. */
export const getLastMessage = (): Message | null => [...currentMessages.values()].at(-1) ?? null
