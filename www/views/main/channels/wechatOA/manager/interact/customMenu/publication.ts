import {
  menuEvent,
  type MenuDefinition,
  type MenuModel,
  type WechatAct,
  type WechatButton,
} from '@/contract/officialMenus'
import { JSConfig } from '@/www/shared/config/config'
import { contentOf, doesSomething, type Menu, type MenuItem } from './items'

/** WeChat tells the key of a pressed button; each publication has new ones. */
const newKey = () => `${Date.now()}${Math.random().toString(36).slice(2)}`

function actOf(item: MenuItem): WechatAct {
  const name = item.name.trim()
  switch (item.event) {
    case menuEvent.message:
      return { name, type: 'click', key: newKey() }
    case menuEvent.page:
      return { name, type: 'view', url: item.address }
    case menuEvent.program:
      return {
        name,
        type: 'miniprogram',
        appid: item.program!.appid,
        pagepath: item.path,
        url: item.fallback,
      }
  }
}

/** The menus of an account, in the order of their tabs, as WeChat takes them and as the service keeps them. */
export function publicationOf(appid: string, menus: readonly Menu[]) {
  const models: MenuModel[] = []

  function keep(item: MenuItem, place: Pick<MenuModel, 'menutype' | 'pid' | 'menucontent'>, act?: WechatAct) {
    models.push({
      accountid: String(JSConfig.AccountID),
      appid,
      level: item.level,
      name: item.name.trim(),
      m_type: item.acts ? '1' : '0',
      m_event: item.event,
      ...(doesSomething(item) && {
        content: contentOf(item),
        ...(item.event === menuEvent.message && { replytype: item.replytype }),
        keystr: act?.type === 'click' ? act.key : '',
      }),
      ...place,
    })
  }

  const definitions = menus.map(({ tops, rule }, menutype): MenuDefinition => {
    const menucontent = rule ? JSON.stringify(rule) : ''
    const button = tops.map((top, pid): WechatButton => {
      const own = top.acts ? actOf(top) : undefined
      keep(top, { menutype, pid: 0, menucontent }, own)
      // Those above an item that does something itself are only kept.
      const acts = top.subs.map((sub) => {
        const act = own ? undefined : actOf(sub)
        keep(sub, { menutype, pid }, act)
        return act
      })
      return own ?? { sub_button: acts as WechatAct[], name: top.name.trim() }
    })
    return { button, ...(rule && { matchrule: rule }) }
  })
  return { definitions, models }
}
