import { shallowReactive } from 'vue'
import type { Refusal } from '@/www/shared/settings/editBlock'

/**
 * Asks for the name of a new flow in a `NameDialog` of the screen, which is there while `state.asked` is a text:
 * `const naming = useNameQuestion(missing)`, `await naming.ask('Blank flow')`.
 */
export function useNameQuestion(missing: string) {
  const state = shallowReactive({ asked: undefined as string | undefined })
  let answer: (name?: string) => void = () => {}

  return {
    state,
    ask(name: string): Promise<string | undefined> {
      state.asked = name
      return new Promise((resolve) => (answer = resolve))
    },
    async submit(typed: string): Promise<true | Refusal> {
      const name = typed.trim()
      if (!name) return { field: 'name', error: missing }
      answer(name)
      return true
    },
    close(): void {
      state.asked = undefined
      answer()
    },
  }
}
