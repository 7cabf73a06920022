import type { Flag } from '@/contract/sharedConfig'
import { storage } from '@/www/shared/config/storage'

const KEY = 'remindSettings'

/** What an agent can be reminded of: new messages, new conversations and new requests in the queue. */
export type RemindKind = 'msg' | 'chat' | 'wait'

type Switches = Record<`${RemindKind}${'tip' | 'sound' | 'popup'}`, Flag>
type SoundTypes = Record<`${RemindKind}soundtype`, number>
export type RemindSettings = Switches & SoundTypes & { msgsoundrepeat: Flag }

/** Files by sound type; the first three are the defaults of the three kinds. */
const sounds = ['msg', 'chat', 'wait', 'bell', 'light', 'chime', 'ping', 'plop']

const defaults: RemindSettings = {
  msgtip: 1,
  msgsound: 1,
  msgsoundtype: 0,
  msgsoundrepeat: 0,
  msgpopup: 1,
  chattip: 1,
  chatsound: 1,
  chatsoundtype: 1,
  chatpopup: 1,
  waittip: 1,
  waitsound: 1,
  waitsoundtype: 2,
  waitpopup: 1,
}

/** How the agent wants to be told of what is new. */
export const remind = {
  _default: defaults,
  setting: defaults,

  init(): void {
    this.setting = this.get()
  },

  get: (): RemindSettings => storage.get<RemindSettings>(KEY) ?? { ...defaults },

  /** False when the settings could not be stored; the former ones then stay in force. */
  set(record: RemindSettings): boolean {
    const stored = storage.set(KEY, record)
    if (stored) this.setting = record
    return stored
  },

  /** The address of a sound; empty for a type that has none. */
  getSound: (type: number): string => (sounds[type] ? `../../assets/sounds/${sounds[type]}.mp3` : ''),
}
