import { shallowRef } from 'vue'
import type { WhatsAppAct, WhatsAppFarSide } from '@/contract/whatsAppPlatform'
import { fetchWithKey } from './playKey'

const ADDRESS = 'platforms/whatsapp'

/** What the provider holds, and whether the customer can be reached. */
export const farSide = shallowRef<WhatsAppFarSide>()

export async function loadFarSide(phone: string): Promise<void> {
  const answer = await fetchWithKey(`${ADDRESS}?phone=${phone}`)
  if (answer?.ok) farSide.value = (await answer.json()) as WhatsAppFarSide
}

/** Does what a provider or a customer's phone does, and shows what came of it. */
export async function act(given: WhatsAppAct, phone: string): Promise<void> {
  await fetchWithKey(ADDRESS, given)
  await loadFarSide(phone)
}
