/*
 * Gives a Xiaohongshu account its menu: the shared short-video menu, filled with this channel's
 * folder, texts and five card pages. The menu is a function, so its texts are looked up at each
 * call and not once when the module loads.
 */
import { IconAddressBook, IconAppWindow, IconForms, IconNotebook, IconShoppingBag } from '@tabler/icons-vue'
import { XiaoHongShu_MultiLang } from '@/www/i18n/main/channels/redBook'
import { shortVideoMenu } from '@/www/shared/shortVideos/shortVideoMenu'

const { getLngStr } = XiaoHongShu_MultiLang

/** Every page of a Xiaohongshu account. */
export const xiaohongshuMenus = () =>
  shortVideoMenu({
    folder: 'redBook',
    interact: getLngStr('string9'),
    autoReply: getLngStr('string10'),
    marketing: getLngStr('string11'),
    cards: [
      { page: 'notes', title: getLngStr('string12'), symbol: IconNotebook },
      { page: 'landingPages', title: getLngStr('string13'), symbol: IconAppWindow },
      { page: 'leadCards', title: getLngStr('string14'), symbol: IconForms },
      { page: 'nameCards', title: getLngStr('string15'), symbol: IconAddressBook },
      { page: 'tradeCards', title: getLngStr('string44'), symbol: IconShoppingBag },
    ],
  })
