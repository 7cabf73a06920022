import { publish } from '@/www/common/requests/api'
import { accountsPage, shortVideoChannel } from '@/www/shared/shortVideos/shortVideoChannel'
import { kuaishouMenus } from './menu'

/** The company's accounts on Kuaishou. */
export const kuaishouAccounts = shortVideoChannel('KuaiShouSettings', { menus: kuaishouMenus })

/** Their page, as other pages know it by name. */
export const JSKuaiShouSetting = publish('JSKuaiShouSetting', accountsPage(kuaishouAccounts))
