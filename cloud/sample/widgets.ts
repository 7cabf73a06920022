import { accessway } from '@/contract/enums'
import { widgetType, type AppearanceSettings, type BulletinSettings } from '@/contract/widgets'
import { bindAccount, defaultWidget, newAppid } from '../channels/accounts'
import type { Office } from '../office'
import { change } from '../widgets/widgets'

const settings = (given: Partial<AppearanceSettings & BulletinSettings>) => ({
  details: { settings: JSON.stringify(given) },
})

/** The chat on the sample company's site, and one behind a link that it sends its members. */
export function addWidgets(office: Office): void {
  const bulletin = {
    default: '元旦期间（1 月 1 日至 3 日）送货照常，安装顺延至 4 日。',
    en: 'Over New Year (January 1 to 3) we deliver as usual. Installations continue on January 4.',
  }
  change(office, defaultWidget(office.store)!.appid, {
    appname: '官网首页',
    ...settings({ themecolor: '#A5673F', ntcvisible: 1, ntccontent: JSON.stringify(bulletin) }),
  })
  bindAccount(office, 0, {
    kind: accessway.web,
    appid: newAppid(),
    appname: '会员中心',
    apptype: widgetType.link,
    ...settings({
      themecolor: '#6435C9',
      title: JSON.stringify({ default: '晴川会员客服', en: 'Qingchuan Members' }),
    }),
  })
}
