import { z } from 'zod'
import { materialType } from './materials'
import { json, jsonText, text, url } from './schemas'
import { isWebAddress, jsonRecord } from './storedText'

/** Menus below the chat of an official account, in WeChat's own form and as the company keeps them. */

/** The most buttons of a menu, and below each of them. */
export const MOST_TOP = 3
export const MOST_SUB = 5
/** The default menu and those for some followers alone. */
export const MOST_MENUS = 5
/** Colleagues who add some at once leave more of them; those that are taken away count too. */
export const MOST_PUBLISHED = 4 * MOST_MENUS
export const MOST_ITEMS = MOST_PUBLISHED * MOST_TOP * (1 + MOST_SUB)

/** WeChat counts the bytes of names. */
export const LONGEST_TOP = 16
export const LONGEST_SUB = 60
export const byteLength = (name: string): number => new TextEncoder().encode(name).length

const webAddress = url.refine(isWebAddress)
const named = (longest: number) => ({
  name: text(longest, 1).refine((name) => byteLength(name) <= longest),
})
const acts = (longest: number) =>
  z.discriminatedUnion('type', [
    /** WeChat tells the company which key was pressed. */
    z.object({ ...named(longest), type: z.literal('click'), key: text(128, 1) }),
    z.object({ ...named(longest), type: z.literal('view'), url: webAddress }),
    /** `url` opens where no mini program can. */
    z.object({
      ...named(longest),
      type: z.literal('miniprogram'),
      appid: text(64, 1),
      pagepath: text(200, 1),
      url: webAddress,
    }),
  ])
const subButton = acts(LONGEST_SUB)
const topButton = z.union([
  z.object({ ...named(LONGEST_TOP), sub_button: z.array(subButton).min(1).max(MOST_SUB) }),
  acts(LONGEST_TOP),
])
export type WechatAct = z.infer<typeof subButton>
export type WechatButton = z.infer<typeof topButton>

/** Who sees a menu; empty where it doesn't matter. */
export const matchRule = z.object({
  /** The id of a tag that the account gave the follower. */
  tag_id: text(20),
  /** 1 IOS, 2 Android, 3 others. */
  client_platform_type: z.enum(['', '1', '2', '3']),
})
export type MatchRule = z.infer<typeof matchRule>

export const menuDefinition = z
  .object({
    /** Without any, the menu for these followers is taken away. */
    button: z.array(topButton).max(MOST_TOP),
    /** None for the default menu; one for everybody would hide that. */
    matchrule: matchRule.refine((rule) => rule.tag_id || rule.client_platform_type).optional(),
  })
  .refine(({ button, matchrule }) => button.length || matchrule)
export type MenuDefinition = z.infer<typeof menuDefinition>

export const menuEvent = { message: 1, page: 2, program: 3 } as const

/** One item of a menu with what it does. */
export const menuModel = z.object({
  accountid: z.union([text(20), z.int()]).optional(),
  appid: text(64),
  /** 0: of the default menu, otherwise the place of its menu among the others. */
  menutype: z
    .int()
    .min(0)
    .max(MOST_PUBLISHED - 1),
  /** 1: stands in the bar, 2: above one that does. */
  level: z.literal([1, 2]),
  name: text(LONGEST_SUB, 1),
  /** '0': opens the items of level 2, '1': does something itself. */
  m_type: z.enum(['0', '1']),
  m_event: z.literal(Object.values(menuEvent)),
  /** Reply contents or a mini program as JSON text, or the address of a page. */
  content: json.optional(),
  /** '0': all contents are sent, '1': one at random. */
  replytype: z.enum(['0', '1']).optional(),
  /** The place of the item below it in the bar. */
  pid: z
    .int()
    .min(0)
    .max(MOST_TOP - 1),
  /** The `MatchRule` of its menu as JSON text; empty for the default one. */
  menucontent: z
    .union([z.literal(''), jsonText(matchRule).transform((rule) => JSON.stringify(rule))])
    .optional(),
  /** What WeChat tells when it is pressed. */
  keystr: text(128).optional(),
})
export type MenuModel = z.infer<typeof menuModel>

/** The addresses of the articles that an item sends. */
export const articlesIn = ({ m_event, content }: Pick<MenuModel, 'm_event' | 'content'>): string[] =>
  m_event === menuEvent.message ? articlesAmong(content) : []

/** The same for contents alone, which automatic replies store alike. */
export function articlesAmong(content = ''): string[] {
  const contents = [JSON.parse(content || '[]')].flat() as { contenttype: string | number; cont: string }[]
  return contents.flatMap(({ contenttype, cont }) =>
    Number(contenttype) === materialType.article ? articleAddress(jsonRecord(cont)) : [],
  )
}

export const articleAddress = ({ linkurl, url }: Readonly<Record<string, unknown>>): string =>
  String(linkurl || url)

/** The mini program that an item opens. */
export interface MenuProgram {
  appid: string
  pagepath: string
  headurl: string
  appname: string
  /** Opens in place of it on old phones. */
  url: string
}

export interface FanTag {
  id: number
  name: string
}

/** What WeChat knows of a follower: the id of a tag, or nothing, and a phone system of `MatchRule`. */
export interface Fan {
  tagid: string
  system: string
}

/** What somebody sees below the chat who plays a follower, and what they can choose to be. */
export interface Follower extends Fan {
  menu: WechatButton[]
  tags: FanTag[]
}
