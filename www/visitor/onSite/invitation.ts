import { meets } from '@/contract/rules/conditions'
import type { CampaignOffers, ToVisitorPage } from '@/contract/visitorLink'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { withoutAnchor } from '@/contract/visits/withoutAnchor'
import { campaignCard } from '../campaignCard'
import { themeStyle } from '../../common/colours'
import { site } from './site'
import type { SeenOnSite } from './talk'

type Card = Extract<ToVisitorPage, { kind: 'card' }>
type Offer = CampaignOffers['list'][number]

const LOOK = 1_000

const secondsSince = (time: number) => (Date.now() - time) / 1_000

/**
 * Shows the card of a campaign as soon as its rules hold, one on each page of the site. It stands in the frame that is
 * there for the chat, which takes its place when the visitor turns to it.
 */
export class Invitation {
  private offers: CampaignOffers = { list: [] }
  private offered = Date.now()
  private opened = Date.now()
  private page = withoutAnchor(site.page!.url)
  private readonly asked = new Set<number>()
  private timer = 0
  private shown?: { id: number; element: HTMLElement; sizes: ResizeObserver }
  /** This page has had its card. */
  private isDone = false

  constructor(
    private readonly send: (frame: FromVisitorPage) => void,
    private readonly colour: () => string,
  ) {
    site.on((message) => {
      if (message.kind === 'seen') this.look(message)
      if (message.kind === 'window' && message.isOpen) this.end('answer')
      if (message.kind === 'page') this.turnPage()
    })
  }

  take(frame: ({ kind: 'campaigns' } & CampaignOffers) | Card): void {
    if (frame.kind === 'card') return this.show(frame)
    this.offers = { ...frame, visit: frame.visit ?? this.offers.visit }
    this.offered = Date.now()
    this.asked.clear()
    // Who is writing there may finish, whatever became of the campaign.
    if (!this.written && !frame.list.some(({ id }) => id === this.shown?.id)) this.hide()
    this.wait()
  }

  private get written(): string {
    return this.shown?.element.querySelector('input')?.value.trim() ?? ''
  }

  /** From now on the visitor has the chat, and needs no invitation. */
  end(act?: 'answer'): void {
    if (this.written) site.wish ??= { text: this.written, isSent: false }
    if (this.shown && act) this.send({ kind: 'card', id: this.shown.id, act })
    this.hide()
    this.offers = { list: [] }
    this.wait()
  }

  /** Looks every second whether it is time, as long as there is something to show. */
  private wait(): void {
    clearInterval(this.timer)
    if (!this.offers.list.length || this.isDone || site.isOpen) return
    const ask = () => document.visibilityState === 'visible' && site.say({ kind: 'look around' })
    this.timer = window.setInterval(ask, LOOK)
    ask()
  }

  /** Sites that change their pages without loading them keep this one. */
  private turnPage(): void {
    const { url, title } = site.page!
    this.offers.visit?.pages.push([url, title])
    const page = withoutAnchor(url)
    if (page === this.page) return
    this.page = page
    this.opened = Date.now()
    this.isDone = !!this.shown
    this.asked.clear()
    this.wait()
  }

  private look(seen: SeenOnSite): void {
    if (this.isDone || site.isOpen) return
    const next = this.offers.list.find((offer) => !this.asked.has(offer.id) && this.holds(offer, seen))
    if (!next) return
    this.asked.add(next.id)
    this.send({ kind: 'card', id: next.id, act: 'show' })
  }

  private holds({ after, conditions }: Offer, { variables, behaviour }: SeenOnSite): boolean {
    const { visit } = this.offers
    if (!visit || secondsSince(this.opened) < after) return false
    return meets(conditions, {
      currentPage: [site.page!.url, site.page!.title],
      sourcePage: [visit.source],
      place: visit.place,
      secondsBrowsed: [String(visit.seconds + secondsSince(this.offered))],
      pagesSeen: [String(visit.pages.length)],
      pages: visit.pages,
      variables,
      behaviour,
    })
  }

  private show({ id, card, words }: Card): void {
    if (this.isDone || site.isOpen) return
    this.isDone = true
    clearInterval(this.timer)
    const say = (text: string) => {
      site.wish = { text, isSent: true }
      site.say({ kind: 'open' })
    }
    const close = () => {
      this.send({ kind: 'card', id, act: 'close' })
      this.hide()
    }
    const picture = card.imgurl && new URL(card.imgurl, location.href).href
    const element = campaignCard(card, { words, picture, say, close })
    for (const [name, value] of Object.entries(themeStyle(this.colour())))
      element.style.setProperty(name, value)
    document.body.append(element)
    // It has no height before the site shows the frame, which 0 would hide again.
    const tell = () => site.say({ kind: 'card', height: Math.max(element.offsetHeight, 1) })
    const sizes = new ResizeObserver(tell)
    sizes.observe(element)
    this.shown = { id, element, sizes }
    tell()
  }

  private hide(): void {
    if (!this.shown) return
    this.shown.sizes.disconnect()
    this.shown.element.remove()
    this.shown = undefined
    site.say({ kind: 'card', height: 0 })
  }
}
