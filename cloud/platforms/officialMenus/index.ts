/*
 * Gives agents the menus below the chats of official accounts: reading them, publishing edited
 * ones and taking over the default menu from WeChat's side. Each of the three answers first makes
 * sure that the account is bound; the two that write go through `publish` and then announce the
 * list as changed. Presses of buttons come in apart from these, as records of messages.
 */
import { accessway } from '@/contract/enums'
import { articlesIn } from '@/contract/officialMenus'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { isGone } from '@/cloud/channels/articles/articleSets'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { Desk } from '../../office'
import { defaultMenu, wechatMenuMigrations, wechatTags } from '@/cloud/channels/platformStandIn/wechatMenus'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { answerPressed } from './answering'
import { copiedItems } from './copied'
import { menuItems, publish } from './menus'
import { officialMenuMigrations } from './schema'

const LIST = 'officialMenus'

function demandAccount({ store }: Desk, appid: string): void {
  if (!accountOf(store, accessway.mp, appid)) throw new ServiceError('appid_error')
}

/** The menus below the chats of official accounts, and what their buttons are answered with. */
export const officialMenus: Area = {
  migrations: [...officialMenuMigrations, ...wechatMenuMigrations],
  records: { message: answerPressed },
  answers: [
    answers('hostWxMp', {
      wechatMenuInit(desk, { appid }) {
        demandAccount(desk, appid)
        const { store } = desk
        const list = menuItems(store, appid)
        // Looked up at each read, so an article deleted after publishing is reported without a
        // change to the stored menu.
        const gone = list.flatMap(articlesIn).filter((address) => isGone(desk, address))
        return { list, tags: wechatTags(store, appid), gone }
      },

      setMenu(desk, { appid, interface: definitions, models }) {
        demandAccount(desk, appid)
        // Of two for the same followers nobody would see the first.
        const rules = new Set(definitions.map(({ matchrule }) => JSON.stringify(matchrule)))
        // The first test holds when just one list is empty. Both empty pass, and clear every menu.
        // Two default menus both give `undefined` above, one entry for two definitions, and are
        // refused as well.
        if (!definitions.length !== !models.length || rules.size < definitions.length)
          throw new ServiceError('param_error')
        publish(desk, { appid, definitions, models })
        tellChanged(desk, LIST)
      },

      syncMenu(desk, { appid }) {
        demandAccount(desk, appid)
        const buttons = defaultMenu(desk.store, appid)
        // Without a default menu on WeChat's side the stored items stay as they are.
        if (!buttons.length) return
        publish(desk, { appid, definitions: [{ button: buttons }], models: copiedItems(appid, buttons) })
        tellChanged(desk, LIST)
      },
    }),
  ],
}
