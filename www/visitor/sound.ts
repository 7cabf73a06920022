import { watch } from 'vue'
import sound from '../assets/sounds/ping.mp3'
import type { VisitorChat } from './visitorChat'

/** Lets the visitor hear each answer, where the company wants that. */
export function soundAnswers({ view }: VisitorChat): void {
  const player = new Audio()
  watch(
    () => view.messages.findLast(({ side }) => side === 'company')?.id,
    (newest = 0, before) => {
      if (before === undefined || newest <= before || !view.look?.sound) return
      player.src = sound
      // Browsers let a page sound only after the visitor has done something there.
      player.play().catch(() => undefined)
    },
  )
}
