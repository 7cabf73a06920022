/*
 * Keeps the menus and follower tags of official accounts, and works out which menu a particular
 * follower sees. A menu is a JSON list of buttons stored beside its conditions, a tag and a phone
 * system, where an empty string means no condition. The exported functions that take an appid
 * first make sure that the account has its starting tags and default menu. For a follower, the
 * path leads from the visitor to the account, then to what is known of them, then to the best
 * matching menu.
 */
import { accessway } from '@/contract/enums'
import type { Fan, FanTag, Follower, MenuDefinition, WechatButton } from '@/contract/officialMenus'
import type { Flag } from '@/contract/sharedConfig'
import type { Words } from '@/cloud/ground/sampleCompany/words'
import type { Migration, Store } from '@/cloud/ground/store/store'
import { companyWords } from './words'

export interface WechatMenuTables {
  /** For followers with this tag and phone system, where these aren't empty. */
  wechat_menus: Fan & { id: number; appid: string; isdefault: Flag; buttons: string }
  wechat_tags: { id: number; appid: string; name: string }
  /** What WeChat knows of a follower. */
  wechat_fans: Fan & { visitorid: string }
}

export const wechatMenuMigrations: Migration[] = [
  {
    name: 'wechat-menus-1',
    sql: `
      CREATE TABLE wechat_menus (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        appid TEXT NOT NULL,
        isdefault INTEGER NOT NULL,
        tagid TEXT NOT NULL,
        system TEXT NOT NULL,
        buttons TEXT NOT NULL
      );
      CREATE INDEX wechat_menus_of_account ON wechat_menus (appid);
      CREATE TABLE wechat_tags (id INTEGER PRIMARY KEY AUTOINCREMENT, appid TEXT NOT NULL, name TEXT NOT NULL);
      CREATE INDEX wechat_tags_of_account ON wechat_tags (appid);
      CREATE TABLE wechat_fans (
        visitorid TEXT PRIMARY KEY,
        tagid TEXT NOT NULL,
        system TEXT NOT NULL
      ) WITHOUT ROWID;
    `,
  },
]

const firstTags = (t: Words) => [t('会员', 'Member'), t('老客户', 'Returning customer')]
/** Set on WeChat's own pages, before the company came here. */
const firstMenu = (t: Words): WechatButton[] => [
  {
    name: t('关于我们', 'About us'),
    sub_button: [
      { type: 'view', name: t('品牌故事', 'Our story'), url: 'https://www.example.com/about' },
      { type: 'view', name: t('门店地图', 'Our stores'), url: 'https://www.example.com/shops' },
    ],
  },
  { type: 'view', name: t('官网', 'Website'), url: 'https://www.example.com' },
]

/** An account has a past on WeChat before any company binds it here. */
function openAccount(store: Store, appid: string): void {
  // Tags serve as the mark of an opened account, since nothing here deletes them. Menus couldn't:
  // after `deleteMenus` the first menu would return on the next call.
  if (store.statement('SELECT 1 FROM wechat_tags WHERE appid = ?').get(appid)) return
  const t = companyWords(store)
  store.write(() => {
    for (const name of firstTags(t))
      store.statement('INSERT INTO wechat_tags (appid, name) VALUES (?, ?)').run(appid, name)
    addMenu(store, appid, { button: firstMenu(t) })
  })
}

function addMenu(store: Store, appid: string, { button, matchrule }: MenuDefinition): void {
  const { tag_id = '', client_platform_type = '' } = matchrule ?? {}
  // These four values identify a menu, and both statements below take them in this order. Without
  // a `matchrule` they are [appid, 1, '', '']; with only a `tag_id` of '2' they are [appid, 0,
  // '2', ''].
  const menu = [appid, matchrule ? 0 : 1, tag_id, client_platform_type]
  // No unique index covers the conditions, so the old row has to be deleted before the insert. The
  // new row gets a higher id, which puts it ahead of older menus in `MENU_OF_FAN`.
  store
    .statement('DELETE FROM wechat_menus WHERE appid = ? AND isdefault = ? AND tagid = ? AND system = ?')
    .run(...menu)
  if (!button.length) return
  store
    .statement('INSERT INTO wechat_menus (appid, isdefault, tagid, system, buttons) VALUES (?, ?, ?, ?, ?)')
    .run(...menu, JSON.stringify(button))
}

export function wechatTags(store: Store, appid: string): FanTag[] {
  openAccount(store, appid)
  return store
    .statement('SELECT id, name FROM wechat_tags WHERE appid = ? ORDER BY id')
    .all(appid) as FanTag[]
}

/** Puts menus in place of those with the same conditions; one without buttons only takes those away. */
export function publishMenus(store: Store, appid: string, menus: readonly MenuDefinition[]): void {
  // Opening has to come first. Done later, it would put the first menu in place of a default one
  // published here.
  openAccount(store, appid)
  for (const menu of menus) addMenu(store, appid, menu)
}

export function deleteMenus(store: Store, appid: string): void {
  // Needed even for deleting: otherwise the next read would open the account and bring up a menu
  // after all were deleted.
  openAccount(store, appid)
  store.statement('DELETE FROM wechat_menus WHERE appid = ?').run(appid)
}

/** The menu that all see who match no other one. */
export function defaultMenu(store: Store, appid: string): WechatButton[] {
  openAccount(store, appid)
  const found = store
    .statement('SELECT buttons FROM wechat_menus WHERE appid = ? AND isdefault = 1')
    .get(appid) as { buttons: string } | undefined
  // An account whose default menu was taken away gets an empty list, not an error.
  return found ? (JSON.parse(found.buttons) as WechatButton[]) : []
}

/**
 * A menu fits when each condition is empty or equals the follower's value. `isdefault` sorts 0
 * before 1, so the default menu comes last, and among the others the newest wins. For tag '2' and
 * system '3', with menus 1 (default), 4 (tag '2') and 5 (system '3'), the result is 5; without 4
 * and 5 it is 1.
 */
const MENU_OF_FAN = `SELECT buttons FROM wechat_menus
  WHERE appid = ? AND tagid IN ('', ?) AND system IN ('', ?) ORDER BY isdefault, id DESC LIMIT 1`

/** The official account to which somebody writes, unless they come by another channel. */
export const followedAccount = (store: Store, visitorid: string): string | undefined =>
  (
    store
      .statement(`SELECT appid FROM visitors WHERE visitorid = ? AND accessway = ${accessway.mp}`)
      .get(visitorid) as { appid: string } | undefined
  )?.appid

/** What somebody who plays a follower sees below the chat, and what they can choose to be. */
export function followerOf(store: Store, visitorid: string): Follower | undefined {
  const appid = followedAccount(store, visitorid)
  if (!appid) return undefined
  // This also opens the account, so it must run before the menu is looked up below.
  const tags = wechatTags(store, appid)
  const known = store.statement('SELECT tagid, system FROM wechat_fans WHERE visitorid = ?').get(visitorid)
  // Somebody without a row counts as untagged with system '3', so menus for that system already
  // fit them. The assumption isn't stored.
  const { tagid, system } = (known as Fan | undefined) ?? { tagid: '', system: '3' }
  const found = store.statement(MENU_OF_FAN).get(appid, tagid, system) as { buttons: string } | undefined
  return { menu: found ? (JSON.parse(found.buttons) as WechatButton[]) : [], tags, tagid, system }
}

/**
 * Replaces the whole row of the visitor, so both values have to be passed even when only one
 * changes. The next `followerOf` chooses the menu by them.
 */
export const changeFan = (store: Store, visitorid: string, { tagid, system }: Fan): void =>
  void store
    .statement('REPLACE INTO wechat_fans (visitorid, tagid, system) VALUES (?, ?, ?)')
    .run(visitorid, tagid, system)
