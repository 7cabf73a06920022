import { shallowReactive } from 'vue'
import type { MarketingCard } from '@/contract/message'
import { openChat } from '../openChat'
import { sendTools } from '../sending/send'
import { canSend, currentTarget, type Target } from '../sending/target'
import { cardsOffered } from './cards'

/** The cards that a visitor's platform lets the company send. */
export const marketingTool = shallowReactive({
  open: false,
  /** What can be sent to whom, whoever is open by then. */
  offered: undefined as
    (NonNullable<ReturnType<typeof cardsOffered>> & { target: Target; accessway: number }) | undefined,

  show(): void {
    const session = openChat.current
    const target = currentTarget()
    if (!session || !target || !canSend()) return
    const { accessway, appid } = session
    const cards = cardsOffered(accessway, appid)
    if (cards) Object.assign(marketingTool, { open: true, offered: { ...cards, target, accessway } })
  },

  close: (): void => void (marketingTool.open = false),

  send(card: MarketingCard): void {
    const { offered } = marketingTool
    if (offered) sendTools(offered.target, offered.accessway, card)
  },
})
