import type { MenuDefinition, MenuModel } from '@/contract/officialMenus'
import { deleteMenus, publishMenus } from '@/cloud/channels/platformStandIn/wechatMenus'
import type { Office } from '../../office'
import type { Store } from '@/cloud/ground/store/store'

/** The items of all menus of an account, the default one first. */
export function menuItems(store: Store, appid: string): MenuModel[] {
  const menus = store
    .statement(`SELECT models FROM official_menus WHERE appid = ? ORDER BY matchrule <> '', id`)
    .all(appid) as { models: string }[]
  return menus.flatMap(({ models }, menutype) =>
    (JSON.parse(models) as MenuModel[]).map((model) => ({ ...model, menutype })),
  )
}

interface Published {
  appid: string
  /** As WeChat takes them. */
  definitions: readonly MenuDefinition[]
  models: readonly MenuModel[]
}

/**
 * Shows menus to the account's followers. Each takes the place of the one for the same followers, also where it has no
 * buttons, and leaves all others, which a page may not know; without any, none stays.
 */
export function publish(office: Office, { appid, definitions, models }: Published): void {
  const { store, events } = office
  store.write(() => {
    if (definitions.length) publishMenus(store, appid, definitions)
    else {
      deleteMenus(store, appid)
      store.statement('DELETE FROM official_menus WHERE appid = ?').run(appid)
    }
    for (const { button, matchrule } of definitions)
      if (!button.length)
        store
          .statement('DELETE FROM official_menus WHERE appid = ? AND matchrule = ?')
          .run(appid, JSON.stringify(matchrule))
    keep(store, appid, models)
    events.tell('followerMenuChanged', { appid })
  })
}

function keep(store: Store, appid: string, models: readonly MenuModel[]): void {
  for (const menutype of new Set(models.map((model) => model.menutype))) {
    const items = models.filter((model) => model.menutype === menutype)
    const matchrule = items.find(({ menucontent }) => menucontent)?.menucontent ?? ''
    store
      .statement(
        `INSERT INTO official_menus (appid, matchrule, models) VALUES (?, ?, ?)
         ON CONFLICT DO UPDATE SET models = excluded.models`,
      )
      .run(appid, matchrule, JSON.stringify(items))
  }
}
