import { publish } from '@/www/common/requests/api'
import { accountsPage, shortVideoChannel } from '@/www/shared/shortVideos/shortVideoChannel'
import { xiaohongshuMenus } from './menu'

/** The company's accounts on Xiaohongshu. */
export const xiaohongshuAccounts = shortVideoChannel('XiaoHongShuSettings', { menus: xiaohongshuMenus })

/** Their page, as other pages know it by name. */
export const JSRedBook = publish('JSRedBook', accountsPage(xiaohongshuAccounts))
