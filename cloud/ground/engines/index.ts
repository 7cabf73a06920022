import { ServiceError } from '@/contract/serviceError'
import type { Tool } from '@/contract/sharedConfig'
import type { Voice } from '@/contract/voices'

/** What an agent wants done to a draft: another tone, or plainer or more correct words. */
export type Rewriting =
  'kind' | 'politeness' | 'major' | 'soothe' | 'concise' | 'relaxed' | 'simplify' | 'correct'

export interface Speaker {
  voices: Voice[]
  /** Reads a text; gives a WAV file. */
  speak(text: string, voice: string): Promise<Buffer>
}

export interface Translate {
  /** Takes and gives markup; `from` may be "auto". */
  (markup: string, from: string, to: string): Promise<string>
  /** How many texts it takes at one time; one, where it doesn't say. */
  atOnce?: number
}

/**
 * What only an outside program or service can do. One that the company hasn't set up is absent, and whoever needs it
 * fails with a code: nothing is ever given back as if it had been worked on.
 */
export interface Engines {
  translate?: Translate
  rewrite?(text: string, how: Rewriting): Promise<string>
  /** Sums up a conversation, given as one line for each message. */
  summarise?(conversation: string): Promise<string>
  /** Writes down what is said in a voice file, given by its path. */
  recognise?(path: string): Promise<string>
  speaker?: Speaker
  /** Those that the company has connected just now, for what isn't there by itself. */
  connected?(): Engines
}

const all = ({ connected, ...own }: Engines): Engines => ({ ...connected?.(), ...own })

/** The engine that is asked for, or the failure that tells that there is none. */
export function engine<Name extends Tool>(
  { engines }: { engines: Engines },
  name: Name,
): NonNullable<Engines[Name]> {
  const found = all(engines)[name]
  if (!found) throw new ServiceError('businessconfig_error')
  return found
}

/** What pages can offer. */
export function toolsOf(engines: Engines): Tool[] {
  const found = all(engines)
  return (Object.keys(found) as Tool[]).filter((name) => found[name])
}
