import { computed, ref, shallowRef } from 'vue'
import type { OwnerAct, OwnerSide } from '@/contract/shortVideoPlatform'
import { isShortVideo } from '@/contract/shortVideos'
import { platform, writtenTo } from './platforms'
import { fetchWithKey } from './playKey'

/** The account whose owner somebody plays: the one that customers write to here. */
export const owned = computed(() => (isShortVideo(platform.channel) ? writtenTo.value : undefined))

/** What the platform holds of that account. */
export const ownerSide = shallowRef<OwnerSide>()
export const hasFailed = ref(false)

const address = () => `platforms/owners/${platform.channel}/${encodeURIComponent(owned.value?.appid ?? '')}`

export async function loadOwnerSide(): Promise<void> {
  const answer = await fetchWithKey(address())
  if (answer?.ok) ownerSide.value = (await answer.json()) as OwnerSide
}

/** Does what the owner or the platform decides, and shows what came of it. */
export async function actAsOwner(act: OwnerAct): Promise<boolean> {
  const answer = await fetchWithKey(address(), act)
  hasFailed.value = !answer?.ok
  await loadOwnerSide()
  return !hasFailed.value
}
