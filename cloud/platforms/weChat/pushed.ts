import { z } from 'zod'
import { accessway, msgType } from '@/contract/enums'
import type { Track } from '@/contract/message'
import { jsonText } from '@/contract/schemas'
import type { StoredAccount } from '@/cloud/channels/accounts/accounts'
import { customerActs, customerOf, customerWrites, said } from '../incoming/pushed'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import type { Office } from '../../office'
import { note } from '../incoming/acts'
import { enterChat } from '../weChatService/entering'
import type { Fields } from './fields'

type Account = Pick<StoredAccount, 'kind' | 'appid' | 'appname'>

/** Takes what a customer said or did. What nobody here has to know of changes nothing. */
export function takePushed(office: Office, account: Account, fields: Fields): void {
  const { fromusername, openid = fromusername, msgtype: type = '', event = '' } = fields
  if (!openid) return logUnread(office, account, fields)
  // The platform sends again until it has an answer. Events have no number.
  const { createtime = '', eventkey = '', msgid } = fields
  const clientmsgid = msgid ? `wx-${msgid}-${createtime}` : `wx-${createtime}-${event || type}${eventkey}`
  office.store.write(() => {
    const visitorid = customerOf(office, account, openid)
    if (event === 'user_enter_tempsession') return keepTold(office, visitorid, fields.sessionfrom)
    if (event === 'enter_session') return enterChat(office, visitorid, fields.openkfid)
    if (type === 'event') {
      const act = actOf(event.toLowerCase(), fields)
      if (act) customerActs(office, visitorid, act, clientmsgid)
      else if (account.kind === accessway.wxshop) logUnread(office, account, fields)
      return
    }
    customerWrites(office, visitorid, saidIn(type, fields), clientmsgid)
  })
}

/** Customer service only tells that something waits on the platform. What it says of whom stays out of the log. */
function logUnread({ log }: Office, { kind, appid }: Account, fields: Fields): void {
  const { msgtype, event } = fields
  const names = Object.keys(fields).join(', ').slice(0, 300)
  log.error(
    `WeChat told channel ${kind}, account ${appid}, what nobody reads: ${msgtype} ${event} (${names})`,
  )
}

const session = z.object({
  nickname: z.string().max(50).default(''),
  avatar: z.string().max(300).default(''),
  /** The page of the mini program from which they come. */
  page: z.string().max(200).default(''),
})

/** Keeps what the code of a mini program tells of somebody who opens the chat. */
function keepTold(office: Office, visitorid: string, text = ''): void {
  const told = text.startsWith('{') ? jsonText(session).safeParse(text).data : undefined
  if (!told) return
  const { nickname, avatar, page } = told
  if (nickname) changeVisitor(office, visitorid, { nickname, avatar: webAddress(avatar) })
  if (!page) return
  const createtime = office.clock.now().getTime()
  const track: Track = { pageurl: page, pagetitle: '', pagerefer: '', createtime }
  note(office, visitorid, msgType.trackmsg, track)
}

function actOf(event: string, { eventkey = '' }: Fields) {
  if (event === 'subscribe' || event === 'unsubscribe')
    return { name: 'follow', on: event === 'subscribe' } as const
  return event === 'click' && eventkey ? ({ name: 'menu', entry: eventkey } as const) : undefined
}

const webAddress = (address = '') => (/^https?:\/\//i.test(address) ? address : '')

function saidIn(type: string, fields: Fields): ReturnType<typeof said> {
  const { content, label, locationx, locationy, recognition, title = '', description = '' } = fields
  const picture = webAddress(fields.picurl)
  const linkurl = webAddress(fields.url)
  if (type === 'image' && picture) return said('img', { url: picture, thumburl: '' })
  if (type === 'link' && linkurl) return said('imgtxtlink', { title, description, imgurl: '', linkurl })
  if (type === 'miniprogrampage' && title)
    return said('appcard', {
      title,
      imgurl: webAddress(fields.thumburl),
      appid: fields.appid ?? '',
      appname: '',
      headimg: '',
      pagepath: fields.pagepath ?? '',
    })
  if (type === 'location')
    return said('txt', { content: [label, `${locationx}, ${locationy}`].filter(Boolean).join('\n') })
  // Sounds and films stay on the platform, which has written down what was spoken.
  return said('txt', { content: content ?? recognition ?? `[${type}]` })
}
