import { shallowRef } from 'vue'
import type { Message, Track } from '@/contract/message'

/** The page on which the visitor of the open conversation is now. */
export const currentPage = shallowRef<Track>()

/** Pages of earlier conversations are told apart by their row's number and never become the current one. */
export function appendTracks(tracks: readonly Message[]): void {
  const newest = tracks.findLast(({ id }) => !id)
  if (newest) currentPage.value = JSON.parse(newest.content) as Track
}
