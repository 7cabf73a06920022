import { accessway } from '@/contract/enums'
import { menuKind, menuMessage, type MenuItem, type SelfMenuSettings } from '@/contract/selfMenu'
import { widgetType, type AppearanceSettings, type BulletinSettings } from '@/contract/widgets'
import { bindAccount, defaultWidget, newAppid } from '../channels/accounts'
import type { Office } from '../office'
import { change } from '../widgets/widgets'

const settings = (given: Partial<AppearanceSettings & BulletinSettings & SelfMenuSettings>) => ({
  details: { settings: JSON.stringify(given) },
})

const answer = (icon: string, name: string, content: string): MenuItem => ({
  kind: menuKind.message,
  icon,
  name,
  data: { type: menuMessage.text, content },
  style: 0,
})
const call = (name: string): MenuItem => ({
  kind: menuKind.call,
  icon: 'phone',
  name,
  data: { content: '+86 571 8000 2266' },
  style: 1,
})

const menus: Record<string, MenuItem[]> = {
  default: [
    answer(
      'truck',
      '送货与安装',
      '杭州市区三天内送到，送货当天免费安装。其他城市发物流，5 至 8 天到，安装由当地师傅上门。',
    ),
    answer(
      'package-off',
      '退换货',
      '签收后 7 天内可以无理由退换，定制尺寸除外。把订单号发给我们，我们安排上门取件。',
    ),
    answer(
      'building-store',
      '门店地址',
      '杭州市西湖区文三路 478 号一楼，每天 10:00 至 20:00，地下车库可停车两小时。',
    ),
    call('打电话'),
  ],
  en: [
    answer(
      'truck',
      'Delivery',
      'We deliver to most countries in 3 to 5 weeks. Tell us your city and we will give you the exact price.',
    ),
    call('Call us'),
  ],
}

/** The chat on the sample company's site, and one behind a link that it sends its members. */
export function addWidgets(office: Office): void {
  const bulletin = {
    default: '元旦期间（1 月 1 日至 3 日）送货照常，安装顺延至 4 日。',
    en: 'Over New Year (January 1 to 3) we deliver as usual. Installations continue on January 4.',
  }
  change(office, defaultWidget(office.store)!.appid, {
    appname: '官网首页',
    ...settings({
      themecolor: '#A5673F',
      ntcvisible: 1,
      ntccontent: JSON.stringify(bulletin),
      smvisible: 1,
      smitems: JSON.stringify(menus),
    }),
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
