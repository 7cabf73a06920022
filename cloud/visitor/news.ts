import { accessway, msgType, visitorStatus } from '@/contract/enums'
import type { SettingName } from '@/contract/settings'
import { languageCoded } from '@/contract/visitorLanguages'
import { campaignOffers } from '@/cloud/conversations/campaigns/showings'
import type { VisitorNews } from '@/cloud/conversations/chat/events'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { followedAccount } from '@/cloud/channels/platformStandIn/wechatMenus'
import { lookOf, openWidget } from '@/cloud/conversations/widgets/look'
import type { VisitorDoor } from './door'
import { featureSettings, pageFeatures, visitorFeatures } from './features'
import { formNames, toShown } from './shown'
import { anyoneOnline, anyoneToCome } from '@/cloud/company/agents/status'
import { shownCompany } from '@/cloud/company/profile/shown'
import { tellState } from './state'

const QUEUE_DELAY = 500

/** What an AI employee offers beside the conversation follows from these. */
const offering: readonly SettingName[] = ['reception_transfer', 'dialog_process']
/** What is asked before the conversation, or of who finds nobody. */
const asking: readonly SettingName[] = [
  'ccollectform',
  'callotform',
  'lmform',
  'customerfields',
  'allotselchat',
]

/** Brings what happens in a conversation to the open pages of its visitor, once it is stored. */
export function bringNews(door: VisitorDoor): void {
  const { office, lines, turns } = door
  const { chat, events } = office

  /** Everybody moves up when one leaves the queue; several changes of a moment are told at once. */
  let isTelling = false
  const tellQueue = () => {
    if (isTelling) return
    isTelling = true
    setTimeout(() => {
      isTelling = false
      for (const { visitorid, status } of chat.live.all()) {
        if (status === visitorStatus.wait && lines.has(visitorid)) turns.add(() => tellState(door, visitorid))
      }
    }, QUEUE_DELAY).unref()
  }

  events.on('message', ({ visitorid, message }) => {
    // The visitor's own messages go back as the answer to sending them.
    if (message.msgtype === msgType.visitormsg || message.msgtype === msgType.collectmsg) return
    lines.tell(visitorid, (lng) => {
      const shown = toShown(office, message, lng)
      return shown && { kind: 'message', message: shown }
    })
    if (message.msgtype === msgType.operatorinvitescore && lines.has(visitorid)) tellState(door, visitorid)
  })
  events.on('news', ({ visitorid, news }) => {
    if (lines.has(visitorid)) tell(visitorid, news)
  })

  for (const change of ['queued', 'accepted', 'unserved', 'ended'] as const) {
    events.on(change, ({ visitorid }) => {
      tellQueue()
      if (!lines.has(visitorid)) return
      tellState(door, visitorid)
      // Through a widget that takes nobody in any more, the chat is there for as long as somebody talks.
      const session = chat.live.get(visitorid)
      if (session?.accessway === accessway.web && !openWidget(office, session)) tellLookTo(session)
    })
  }

  const tellCampaigns = (session: LiveSession) => {
    const { visitorid, accessway: channel } = session
    if (channel !== accessway.web || !lines.has(visitorid)) return
    turns.add(() => lines.tell(visitorid, { kind: 'campaigns', ...campaignOffers(office, session) }))
  }

  // Who is blocked rates nothing, and no card invites them.
  events.on('blocked', ({ visitorid }) => {
    if (!lines.has(visitorid)) return
    tellState(door, visitorid)
    tellCampaigns(chat.live.get(visitorid)!)
  })

  // What was closed on one page goes on all.
  events.on('cardDone', ({ visitorid }) => tellCampaigns(chat.live.get(visitorid)!))
  events.on('campaignsChanged', () => chat.live.all().forEach(tellCampaigns))

  events.on('widgetChanged', ({ appid }) => {
    tellLook(appid)
    // Whoever serves the visitor has a number there too.
    tellStates((session) => session.appid === appid && !!session.currentoperatorid)
  })

  events.on('staffChanged', ({ id, isRobot }) =>
    tellStates((session) => session.currentoperatorid === id && isRobot === !!session.currentoperatortype),
  )

  // The first agent who comes, and the last who goes, change what visitors may expect; for others it is their own.
  const presence = () => `${anyoneOnline(office)} ${anyoneToCome(office)}`
  let before = presence()
  events.on('statusChanged', ({ agentid }) => {
    const isForAll = presence() !== before
    before = presence()
    tellStates(({ status, wantedoid, currentoperatorid }) =>
      status === visitorStatus.chat
        ? currentoperatorid === agentid
        : isForAll || (status === visitorStatus.visit && wantedoid === agentid),
    )
  })

  events.on('companyChanged', tellCompany)

  events.on('followerMenuChanged', ({ appid }) => {
    for (const visitorid of lines.visitorids())
      if (followedAccount(office.store, visitorid) === appid) turns.add(() => tellState(door, visitorid))
  })

  events.on('settingSaved', ({ name, owner }) => {
    // The button that calls the company has the number of its card.
    if (name === 'dwhitelist' || name === 'enterprisescard') tellLook()
    if (featureSettings.some((one) => one === name)) tellFeatures()
    if (name === 'queueset') tellQueue()
    if (name === 'enterprisescard') {
      tellCompany()
      tellStates(({ currentoperatorid }) => !currentoperatorid)
    }
    if (asking.includes(name)) tellStates(({ status }) => status === visitorStatus.visit)
    if (offering.includes(name))
      tellStates((session) => session.currentoperatortype === 1 && session.currentoperatorid === owner)
  })

  function tellCompany(): void {
    const company = shownCompany(office).name
    for (const { visitorid, accessway: channel } of chat.live.all())
      if (channel === accessway.web && lines.has(visitorid))
        turns.add(() => lines.tell(visitorid, { kind: 'company', company }))
  }

  function tellStates(isMeant: (session: LiveSession) => boolean): void {
    for (const session of chat.live.all())
      if (isMeant(session) && lines.has(session.visitorid))
        turns.add(() => tellState(door, session.visitorid))
  }

  function tellFeatures(): void {
    for (const visitorid of lines.visitorids())
      turns.add(() => {
        const channel = chat.live.get(visitorid)?.accessway
        lines.tell(visitorid, (lng) => ({
          kind: 'features',
          features: pageFeatures(visitorFeatures(office, languageCoded(lng)), channel),
        }))
      })
  }

  function tellLook(changed?: string): void {
    for (const session of chat.live.all()) {
      const { visitorid, accessway: channel, appid } = session
      if (channel === accessway.web && appid === (changed ?? appid) && lines.has(visitorid))
        turns.add(() => tellLookTo(session))
    }
  }

  /** How the widget looks now, or that nobody can begin a conversation there any more. */
  function tellLookTo({ visitorid, appid, site }: LiveSession): void {
    const widget = openWidget(office, { appid, site }, visitorid)
    lines.tell(visitorid, (lng) =>
      widget
        ? { kind: 'look', look: lookOf(office, widget, languageCoded(lng)) }
        : { kind: 'closed', company: shownCompany(office).name },
    )
  }

  function tell(visitorid: string, news: VisitorNews): void {
    switch (news.kind) {
      case 'typing':
        return lines.tell(visitorid, { kind: 'typing', typing: news.typing })
      case 'read':
        return lines.tell(visitorid, { kind: 'read', id: office.chat.live.get(visitorid)?.readto ?? 0 })
      case 'refused':
        return lines.tell(visitorid, {
          kind: 'undelivered',
          form: formNames.get(news.contenttype)!,
          code: news.code,
        })
      case 'recalled':
        return lines.tell(visitorid, { kind: 'recalled', id: Number(news.msgid) })
      case 'edited':
        return lines.tell(visitorid, (lng) => {
          const message = toShown(office, news.message, lng)
          return message && { kind: 'edited', message }
        })
    }
  }
}
