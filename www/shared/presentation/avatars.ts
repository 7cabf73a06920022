import { isWebChannel } from '@/contract/channelRules'
import { accessway, appletType } from '@/contract/enums'
import { engineOf } from '@/contract/visits/searchEngines'
import { getOperatorAvatar } from '@/www/shared/config/lookups'
import { avatarImage } from '../config/avatarImage'
import { otherOperator } from './colleague'
import type { VisitorRecord } from './visitorRecord'

const channelImages = new Map<number, string>([
  [accessway.mp, 'mp'],
  [accessway.wxopen, 'wxopen'],
  [accessway.wework, 'wework'],
  [accessway.douyin, 'douyin'],
  [accessway.toutiaoapp, 'applet_toutiao'],
  [accessway.weibo, 'weibo'],
  [accessway.app, 'app'],
  [accessway.wxkefu, 'wxkf'],
  [accessway.messenger, 'messenger'],
  [accessway.line, 'line'],
  [accessway.whatsapp, 'whatsapp'],
  [accessway.feishu, 'feishu'],
  [accessway.kuaishou, 'kuaishou'],
  [accessway.xiaohongshu, 'xiaohongshu'],
  [accessway.telegram, 'telegram'],
  [accessway.wxshop, 'unknown'],
])

const appletImages = new Map<number, string>([
  [appletType.WinXin, 'applet_wx'],
  [appletType.ByteDance, 'applet_zjtd'],
  [appletType.BaiDu, 'applet_bd'],
  [appletType.AliyPay, 'applet_zfb'],
])

const engineImages = {
  baidu: 'browser_baidu',
  google: 'browser_google',
  bing: 'browser_bing',
  sogou: 'browser_sougou',
  so: 'browser_360',
  sm: 'browser_sm',
  toutiao: 'browser_toutiao',
}

/** The visitor's own picture, or the one of the channel. */
export function getVisitorAvatar(visitor: VisitorRecord): string {
  if (visitor.avatar) return visitor.avatar
  const channel = Number(visitor.accessway)
  if (channel === accessway.colleague) return getOperatorAvatar(otherOperator(visitor))
  if (isWebChannel(channel)) return getWebVisitorAvatar(visitor)
  if (channel === accessway.applet)
    return avatarImage(appletImages.get(Number(visitor.appkind)) ?? 'applet_wx')
  const image = channelImages.get(channel)
  return image ? avatarImage(image) : ''
}

/** The picture of the search engine that brought a web visitor, or of the entrance to the chat. */
export function getWebVisitorAvatar(visitor: VisitorRecord): string {
  if (Number(visitor.accessway) === accessway.bdbcp) return avatarImage('browser_baidu_bcp')
  const engine = engineOf(visitor.pagerefer)
  if (engine === 'baidu' && Number(visitor.scene) > 0) return avatarImage('browser_baidu_bcp')
  if (engine) return avatarImage(engineImages[engine])
  return avatarImage(String(visitor.apptype) === '0' ? 'web_plugin' : 'web_link')
}
