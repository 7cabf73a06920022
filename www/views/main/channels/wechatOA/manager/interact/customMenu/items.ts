import {
  byteLength,
  LONGEST_SUB,
  LONGEST_TOP,
  menuEvent,
  type MatchRule,
  type MenuModel,
  type MenuProgram,
} from '@/contract/officialMenus'
import { isWebAddress, jsonRecord } from '@/contract/storedText'
import { wholeAddress } from '@/contract/text/links'
import type { MiniProgram } from '@/www/shared/miniPrograms/miniProgram'
import { isFilled, type ReplyContent } from '@/www/shared/replyContents/contents'
import { accountContents } from '@/www/shared/replyContents/officialAccount'

/** An item of a menu while it is edited. */
export interface MenuItem {
  /** 1: stands in the bar, 2: above one that does. */
  level: 1 | 2
  name: string
  /** Whether an item of the bar does something itself, instead of opening those above it. */
  acts: boolean
  event: (typeof menuEvent)[keyof typeof menuEvent]
  contents: ReplyContent[]
  /** One of the contents is sent, '1', or all of them. */
  replytype: '0' | '1'
  /** Of the page that it opens. */
  address: string
  program?: MiniProgram
  /** The page in the mini program, and what old phones open in its place. */
  path: string
  fallback: string
  /** They stay while the item does something itself. */
  subs: MenuItem[]
}

export const newItem = (level: 1 | 2): MenuItem => ({
  level,
  name: '',
  acts: false,
  event: menuEvent.message,
  contents: [],
  replytype: '0',
  address: '',
  path: '',
  fallback: '',
  subs: [],
})

export const doesSomething = ({ level, acts }: MenuItem): boolean => level === 2 || acts

function readItem({ level, name, m_type, m_event, content = '', replytype = '0' }: MenuModel): MenuItem {
  const item: MenuItem = { ...newItem(level), name, acts: m_type === '1' }
  if (!doesSomething(item)) return item
  switch (m_event) {
    case menuEvent.message:
      return { ...item, contents: accountContents.read(content), replytype }
    case menuEvent.page:
      return { ...item, event: m_event, address: content }
    case menuEvent.program: {
      const { appid, appname, headurl, pagepath, url } = jsonRecord(content) as unknown as MenuProgram
      const program = { appid, name: appname, headimg: headurl }
      return { ...item, event: m_event, program, path: pagepath, fallback: url }
    }
  }
}

export interface Menu {
  tops: MenuItem[]
  /** Who sees it; none for the default menu. */
  rule?: MatchRule
}

/** The menus of stored items, the default one first. Items stand in their order, each after the one below it. */
export function readMenus(models: readonly MenuModel[]): Menu[] {
  const menus: Menu[] = [{ tops: [] }]
  for (const model of models) {
    const menu = (menus[model.menutype] ??= { tops: [] })
    if (model.level === 1) menu.tops.push(readItem(model))
    else menu.tops[model.pid]?.subs.push(readItem(model))
    if (model.menucontent) menu.rule ??= jsonRecord(model.menucontent) as MatchRule
  }
  return menus
}

/** The text that tells why an item can't stay as it is; nothing when it can. */
export function wrongIn(item: MenuItem) {
  const { level, name, event, contents, address, program, path, fallback } = item
  if (!name.trim()) return 'wechatoamenu_60'
  if (byteLength(name.trim()) > (level === 1 ? LONGEST_TOP : LONGEST_SUB))
    return level === 1 ? 'wechatoamenu_61' : 'wechatoamenu_62'
  if (!doesSomething(item)) return undefined
  switch (event) {
    case menuEvent.message:
      return contents.length ? undefined : 'wechatoamenu_63'
    case menuEvent.page:
      return address ? undefined : 'wechatoamenu_64'
    case menuEvent.program:
      if (!program) return 'applet_tip'
      if (!path) return 'appletpath_tip_1'
      return fallback ? undefined : 'wechatoamenu_65'
  }
}

/** The items that followers can press there: those above one that does something itself are only kept. */
export const pressedIn = (top: MenuItem): MenuItem[] => (top.acts ? [top] : top.subs)

/** People leave "https://" out. */
export function completeAddresses(item: MenuItem): void {
  item.address = wholeAddress(item.address.trim())
  item.fallback = wholeAddress(item.fallback.trim())
}

/** Whether followers get all that an item promises. */
export function isWhole({ event, contents, address, fallback }: MenuItem): boolean {
  if (event === menuEvent.message) return contents.every((one) => isFilled(one))
  return isWebAddress(event === menuEvent.page ? address : fallback)
}

/** What an item does, as it is stored. */
export function contentOf({ event, contents, address, program, path, fallback }: MenuItem): string {
  switch (event) {
    case menuEvent.message:
      return JSON.stringify(
        contents.map(accountContents.write).map(({ contenttype, cont }) => ({
          contenttype: String(contenttype),
          cont,
        })),
      )
    case menuEvent.page:
      return address
    case menuEvent.program: {
      const { appid, name, headimg } = program!
      const record: MenuProgram = {
        appid,
        pagepath: path,
        headurl: headimg,
        appname: name,
        url: fallback,
      }
      return JSON.stringify(record)
    }
  }
}

const placeIn = (list: readonly MenuItem[], { name }: MenuItem, place: number): number => {
  const named = list.findIndex((item) => item.name === name)
  return named < 0 ? place : named
}

/**
 * Finds the open item of a menu in a later state of it, by its name or else by its place, and puts it there: as the same
 * record with what is stored of it by now its form stays open.
 */
export function sameItem(open: MenuItem, before: readonly MenuItem[], now: MenuItem[]): MenuItem | undefined {
  const top = before.find(({ subs }) => subs.includes(open))
  const list = top ? now[placeIn(now, top, before.indexOf(top))]?.subs : now
  const place = placeIn(list ?? [], open, (top?.subs ?? before).indexOf(open))
  const item = list?.[place]
  if (!item) return undefined
  list[place] = Object.assign(open, item)
  return open
}
