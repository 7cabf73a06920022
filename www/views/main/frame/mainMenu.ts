/*
 * Builds the main menu at a mouse event and holds, in one reactive record, which of its dialogs
 * are open. An entry either sets a flag there or hands over to `agentStatus`.
 */
import { IconBell, IconInfoCircle, IconKeyboard, IconLogout, IconUserCog } from '@tabler/icons-vue'
import { reactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { openMenu } from '@/www/shared/menus/menu'
import { agentStatus } from './agentStatus'

/** The dialogs behind the main menu; the frame shows those that are open. */
export const frameDialogs = reactive({ personalSet: false, messageNotice: false, shortcutKeys: false })

export const showMessageNoticeDialog = () => void (frameDialogs.messageNotice = true)
export const showShortcutKeysDialog = () => void (frameDialogs.shortcutKeys = true)

export function openMainMenu(event: MouseEvent): void {
  const { getLngStr } = Main_MultiLang
  // `showAbout` and `exitAccount` are passed without their object, which works because neither
  // uses `this`; a method such as `setLoginStatus` would fail here.
  openMenu(
    event,
    [
      { text: getLngStr('index_5'), icon: IconUserCog, run: () => (frameDialogs.personalSet = true) },
      { text: getLngStr('index_6'), icon: IconBell, run: showMessageNoticeDialog },
      { text: getLngStr('index_7'), icon: IconKeyboard, run: showShortcutKeysDialog },
      { text: getLngStr('string15'), icon: IconInfoCircle, run: agentStatus.showAbout },
      { text: getLngStr('index_8'), icon: IconLogout, divided: true, run: agentStatus.exitAccount },
    ],
    'right-end',
  )
}
