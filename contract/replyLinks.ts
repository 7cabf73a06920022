import { encodeKept } from './text/htmlEncode'

/** The links that texts on WeChat can hold, as markup. Pages write them into replies, the service into menus. */

export const webLink = (text: string, address: string): string =>
  `<a href="${encodeKept(address)}">${encodeKept(text)}</a>`

/** Opens a page of a mini program. */
export const programLink = (text: string, appid: string, path: string): string =>
  `<a data-miniprogram-appid="${encodeKept(appid)}" data-miniprogram-path="${encodeKept(path)}" href="">${encodeKept(text)}</a>`

const MENU = 'weixin://bizmsgmenu?msgmenucontent='
const END = '&msgmenuid=1'

/** Who presses it sends the keyword. */
export const keywordLink = (text: string, keyword: string): string => webLink(text, MENU + keyword + END)

/** What a link sends, unless it is one of another kind. */
export const keywordOf = (address: string): string | undefined =>
  address.startsWith(MENU) ? address.slice(MENU.length).replace(/&msgmenuid=\d+$/, '') : undefined

const CONSENT = 'https://open.weixin.qq.com/connect/oauth2/authorize?'

/** Who presses it is asked by WeChat whether the company may know their name and picture. */
export const introductionLink = (text: string, appid: string): string =>
  webLink(
    text,
    `${CONSENT}appid=${encodeURIComponent(appid)}&response_type=code&scope=snsapi_userinfo#wechat_redirect`,
  )
export const isIntroduction = (address: string): boolean => address.startsWith(CONSENT)
