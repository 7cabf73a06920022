import { publish } from '@/www/common/requests/api'
import { accountsPage, shortVideoChannel } from '@/www/shared/shortVideos/shortVideoChannel'
import { douyinMenus } from './menu'

/** The company's accounts on Douyin. */
export const douyinAccounts = shortVideoChannel('DouYinSettings', { menus: douyinMenus, startsAnew: true })

/** Their page, as other pages know it by name. */
export const JSDouyinEA = publish('JSDouyinEA', accountsPage(douyinAccounts))
