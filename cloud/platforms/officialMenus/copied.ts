/*
 * Turns the nested buttons of a WeChat menu into the flat list of items used here, each parent
 * followed by its children. Every item starts from the same defaults, over which whatItDoes lays
 * what the button's type calls for.
 */
import {
  menuEvent,
  type MenuModel,
  type MenuProgram,
  type WechatAct,
  type WechatButton,
} from '@/contract/officialMenus'

/** The items of a menu that was set on WeChat itself. What a key of it meant nobody here knows. */
export function copiedItems(appid: string, buttons: readonly WechatButton[]): MenuModel[] {
  const item = (name: string, level: 1 | 2, pid: number): MenuModel => ({
    appid,
    menutype: 0,
    level,
    name,
    m_type: '0',
    m_event: menuEvent.message,
    pid,
    ...(level === 1 && { menucontent: '' }),
  })
  return buttons.flatMap((button, place) => {
    if (!('sub_button' in button))
      return { ...item(button.name, 1, 0), m_type: '1' as const, ...whatItDoes(button) }
    // pid is the parent's place among the top buttons, not in the flat list. For A and then B with
    // two children, both tops have pid 0 and the children have pid 1.
    const subs = button.sub_button.map((sub) => ({ ...item(sub.name, 2, place), ...whatItDoes(sub) }))
    return [item(button.name, 1, 0), ...subs]
  })
}

function whatItDoes(button: WechatAct): Partial<MenuModel> {
  switch (button.type) {
    case 'view':
      return { m_event: menuEvent.page, content: button.url, keystr: '' }
    case 'miniprogram': {
      const { appid, pagepath, url } = button
      // The button carries no name for the program, so its appid stands in as appname.
      const program: MenuProgram = { appid, pagepath, headurl: '', appname: appid, url }
      return { m_event: menuEvent.program, content: JSON.stringify(program), keystr: '' }
    }
    case 'click':
      // The key is kept so that a press can still be matched to this item, but the list of answers
      // starts empty.
      return { content: '[]', replytype: '0', keystr: button.key }
  }
}
