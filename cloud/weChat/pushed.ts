import { z } from 'zod'
import { msgType } from '@/contract/enums'
import type { Track } from '@/contract/message'
import { jsonText } from '@/contract/schemas'
import type { StoredAccount } from '../channels/accounts'
import { customerActs, customerOf, customerWrites, said } from '../channels/pushed'
import { changeVisitor } from '../chat/visitors'
import type { Office } from '../office'
import { note } from '../platforms/customer'
import { enterChat } from '../weChatService/entering'
import type { Fields } from './fields'

type Account = Pick<StoredAccount, 'kind' | 'appid' | 'appname'>

/** Takes what a customer said or did. What nobody here has to know of changes nothing. */
export function takePushed(office: Office, account: Account, fields: Fields): void {
  const { FromUserName: openid, MsgType: type = '', Event: event = '' } = fields
  if (!openid) return
  // The platform sends again until it has an answer. Events have no number.
  const { CreateTime = '', EventKey = '', MsgId: number = fields.msgid } = fields
  const clientmsgid = number ? `wx-${number}-${CreateTime}` : `wx-${CreateTime}-${event || type}${EventKey}`
  office.store.write(() => {
    const visitorid = customerOf(office, account, openid)
    if (event === 'user_enter_tempsession') return keepTold(office, visitorid, fields.SessionFrom)
    if (event === 'enter_session') return enterChat(office, visitorid, fields.OpenKfId)
    if (type === 'event') {
      const act = actOf(event.toLowerCase(), fields)
      if (act) customerActs(office, visitorid, act, clientmsgid)
      return
    }
    customerWrites(office, visitorid, saidIn(type, fields), clientmsgid)
  })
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

function actOf(event: string, { EventKey = '' }: Fields) {
  if (event === 'subscribe' || event === 'unsubscribe')
    return { name: 'follow', on: event === 'subscribe' } as const
  return event === 'click' && EventKey ? ({ name: 'menu', entry: EventKey } as const) : undefined
}

const webAddress = (address = '') => (/^https?:\/\//i.test(address) ? address : '')

function saidIn(type: string, fields: Fields): ReturnType<typeof said> {
  const { Content, Label, Location_X, Location_Y, Recognition, Title = '', Description = '' } = fields
  const picture = webAddress(fields.PicUrl)
  const linkurl = webAddress(fields.Url)
  if (type === 'image' && picture) return said('img', { url: picture, thumburl: '' })
  if (type === 'link' && linkurl)
    return said('imgtxtlink', { title: Title, description: Description, imgurl: '', linkurl })
  if (type === 'location')
    return said('txt', { content: [Label, `${Location_X}, ${Location_Y}`].filter(Boolean).join('\n') })
  // Sounds and films stay on the platform, which has written down what was spoken.
  return said('txt', { content: Content ?? Recognition ?? `[${type}]` })
}
