import { z } from 'zod'
import { text } from './schemas'

/** An app of an outside tool that the company installed. */
export interface InstalledApp {
  appid: string
  appname: string
  /** Which tool: of the translation tools 0 Baidu, 1 Google, 2 DeepL. */
  state: number
  /** The tool's account data as JSON text with its secrets masked; never told for translation tools. */
  settings?: string
}

/** Who keeps a list of installed apps hears of changes to it as of a channel with this code. */
export const APPS = 0

/** Tools for AI employees, and those that translate. */
export const appType = { ai: 1, translation: 2 } as const

/** At most so many apps of each AI tool; a translation tool has one. */
export const MOST_APPS = 3

const tool = (...fields: string[]) => fields

/** What the company keeps of its account at a tool, by the kind of tool and its `state`. */
export const toolFields: Record<number, readonly (readonly string[])[]> = {
  [appType.ai]: [tool('apiurl', 'token'), tool('access_token', 'bot_id'), tool('apikey'), tool('apikey')],
  [appType.translation]: [tool('appid', 'secret'), tool('apikey'), tool('apikey')],
}

/** They let somebody act as the company. */
export const secretFields: readonly string[] = ['token', 'access_token', 'apikey', 'secret']

export const toolSettings = z.record(text(50, 1), text(1_000))
