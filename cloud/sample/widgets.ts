/*
 * Sets up two web chats: it changes the default widget, which must already exist, and binds a
 * second one of the link type under a new appid. Helpers build the menu items, the translated
 * texts and the settings, which both calls receive as one JSON string under `details`.
 */
import { accessway } from '@/contract/enums'
import { menuKind, menuMessage, type MenuItem, type SelfMenuSettings } from '@/contract/selfMenu'
import {
  widgetType,
  type AppearanceSettings,
  type BulletinSettings,
  type WidgetTexts,
} from '@/contract/widgets'
import { bindAccount, defaultWidget, newAppid } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../office'
import { change } from '@/cloud/conversations/widgets/widgets'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * The settings travel as a single string. Values that are themselves JSON, such as `smitems` and
 * the results of `inWidget`, are therefore encoded twice and have to be parsed a second time after
 * the outer string.
 */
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
const call = (name: string, number: string): MenuItem => ({
  kind: menuKind.call,
  icon: 'phone',
  name,
  data: { content: number },
  style: 1,
})

/**
 * Menus by language code, with `default` in the company's own language. Here `t` chooses between
 * objects instead of texts: the Chinese company gains a shorter `en` menu of two items, while the
 * English one spreads an empty object, since its `default` is English already.
 */
const menus = (t: Words): Record<string, MenuItem[]> => ({
  default: [
    answer(
      'truck',
      t('送货与安装', 'Delivery and assembly'),
      t(
        '现货 3 天内发出，杭州市区次日送达并免费安装。其他城市 5 至 7 天到，安装由当地师傅上门。',
        'What is in stock leaves within 3 days. In Portland it arrives the next day and we assemble it for free. Elsewhere it takes 5 to 7 days, and a local technician comes to you.',
      ),
    ),
    answer(
      'package-off',
      t.returns,
      t(
        '签收后 7 天内可以无理由退换，定制尺寸除外。把订单号发给我们，我们安排上门取件。',
        'You have 7 days after delivery to return it, except for custom sizes. Send us your order number and we pick it up.',
      ),
    ),
    answer(
      'building-store',
      t('门店地址', 'Our store'),
      t(
        '杭州市西湖区晴川路 18 号一楼，每天 10:00 至 21:00，地下车库可停车两小时。',
        '18 Brook Street, Portland. Open daily from 10:00 to 21:00, with two hours of free parking.',
      ),
    ),
    call(t('打电话', 'Call us'), t('+86 571 8000 2266', '+1 503 555 0100')),
  ],
  // Somebody who writes English to the Chinese company lives abroad.
  ...t<Record<string, MenuItem[]>>(
    {
      en: [
        answer(
          'truck',
          'Delivery',
          'We deliver to most countries in 3 to 5 weeks. Tell us your city and we will give you the exact price.',
        ),
        call('Call us', '+86 571 8000 2266'),
      ],
    },
    {},
  ),
})

/** As `forVisitors`, by the codes that widgets have for languages. */
const inWidget = (t: Words, cn: string, big5: string, en: string): string =>
  JSON.stringify(t<WidgetTexts>({ default: cn, big5, en }, { default: en, cn, big5 }))

/** The chat on the sample company's site, and one behind a link that it sends its members. */
export function addWidgets(office: Office, t: Words): void {
  // `inWidget` puts the company's own language under `default` and the other one under its code:
  // the Chinese company gets `default`, `big5` and `en`, the English one `default`, `cn` and
  // `big5`.
  const bulletin = inWidget(
    t,
    '新到白橡木餐桌，展厅可以试坐，欢迎来看看。',
    '新到白橡木餐桌，展廳可以試坐，歡迎來看看。',
    'New in our showroom: dining tables in white oak. Come and take a seat!',
  )
  change(office, defaultWidget(office.store)!.appid, {
    appname: t('官网首页', 'Home page'),
    ...settings({
      themecolor: '#A5673F',
      ntcvisible: 1,
      ntccontent: bulletin,
      smvisible: 1,
      smitems: JSON.stringify(menus(t)),
    }),
  })
  // Unlike the home page, this widget is given no bulletin and no menu, only a colour and a title.
  bindAccount(office, 0, {
    kind: accessway.web,
    appid: newAppid(),
    appname: t('会员中心', 'Members'),
    apptype: widgetType.link,
    ...settings({
      themecolor: '#6435C9',
      title: inWidget(t, '晴川会员客服', '晴川會員客服', 'Clearbrook Members'),
    }),
  })
}
