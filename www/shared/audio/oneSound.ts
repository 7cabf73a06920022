import { onScopeDispose, shallowRef, type ShallowRef } from 'vue'
import type { Id } from '@/contract/sharedConfig'

/**
 * For lists of sounds, of which one plays at a time: `const { playing, toggle } = useOneSound()`, then
 * `toggle(row.id, row.url)` starts one from its beginning, or stops it. It ends with the component that uses it.
 */
export function useOneSound(): {
  playing: Readonly<ShallowRef<Id | undefined>>
  toggle(id: Id, url: string): void
} {
  const playing = shallowRef<Id>()
  let sound: HTMLAudioElement | undefined

  function stop(): void {
    sound?.pause()
    sound = undefined
    playing.value = undefined
  }
  onScopeDispose(stop)

  return {
    playing,
    toggle(id, url) {
      const wasPlaying = playing.value === id
      stop()
      if (wasPlaying) return
      const own = new Audio(url)
      sound = own
      playing.value = id
      const end = () => own === sound && stop()
      own.addEventListener('ended', end)
      own.play().catch((error: unknown) => {
        if (own === sound) console.error(`${url} can't be played`, error)
        end()
      })
    },
  }
}
