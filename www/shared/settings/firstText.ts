import { watch } from 'vue'
import type { EditBlock } from './editBlock'

/**
 * Turns the switch of an automatic text on as the first one is typed, since who writes it wants it to be sent. The switch shows it
 * and can be turned off again: `onFirstText(block, ({ text }) => Boolean(text), () => (block.values.enable = 1))`.
 */
export function onFirstText<Values extends object>(
  block: EditBlock<Values>,
  says: (values: Values) => boolean,
  turnOn: () => void,
): void {
  let isFirst = false
  watch(
    () => ({ isEdited: block.state === 'editing', said: says(block.values) }),
    (now, before) => {
      if (!before.isEdited) isFirst = !now.said
      else if (now.isEdited && now.said && isFirst) {
        isFirst = false
        turnOn()
      }
    },
  )
}
