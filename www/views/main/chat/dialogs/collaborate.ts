import { shallowReactive } from 'vue'
import type { Id } from '@/contract/sharedConfig'
import { api } from '@/www/common/requests/api'
import { storage } from '@/www/shared/config/storage'
import { offerColleagues, pickableId, pickableKind, type Offer } from '@/www/shared/choosing/pickable'
import { showDone, showFailed } from '@/www/shared/prompts'
import { refresh } from '../list/reload'
import { jumpTo } from './jump'

const KEY = 'friendList'

const stored = () => storage.get<{ otype: Id; oid: Id }[]>(KEY) ?? []

/** The agent's frequent colleagues, in an order of the agent's own. */
export const collaborate = shallowReactive({
  open: false,
  offer: { groups: [], all: [] } as Offer,
  /** Ids of what the offer holds. */
  chosen: [] as Id[],
  /** Those who were chosen when it opened. */
  before: [] as Id[],

  show(): void {
    const offer = offerColleagues()
    const isThere = (id: Id) => offer.all.some((entry) => entry.id === id)
    const chosen = stored()
      .map(({ otype, oid }) => pickableId(otype, oid))
      .filter(isThere)
    Object.assign(collaborate, { offer, chosen, before: chosen, open: true })
  },

  /** Whoever was added stands in the list of conversations from then on. */
  async confirm(): Promise<void> {
    collaborate.open = false
    const added = collaborate.offer.all.filter(
      ({ id, otype }) =>
        otype === pickableKind.agent && collaborate.chosen.includes(id) && !collaborate.before.includes(id),
    )
    const list = collaborate.chosen.map((id) => {
      const [otype, oid] = String(id).split(':')
      return { otype, oid }
    })
    if (JSON.stringify(list) !== JSON.stringify(stored())) {
      if (!storage.set(KEY, list)) return showFailed()
      if (added.length > 1)
        for (const { oid } of added) await api.invoke('hostChat', 'openColleagueChat', { oid })
      refresh()
    }
    showDone()
    // Whoever adds one colleague has something to say to them.
    if (added.length === 1) await collaborate.write(added[0]!.oid)
  },

  /** Opens the conversation with a colleague. */
  async write(oid: Id): Promise<void> {
    collaborate.open = false
    const { code, visitorid } = await api.invoke('hostChat', 'openColleagueChat', { oid })
    if (code === 0) await jumpTo(visitorid)
    else showFailed()
  },
})
