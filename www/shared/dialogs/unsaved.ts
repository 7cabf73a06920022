import { inject, onScopeDispose, provide, shallowReactive, type InjectionKey } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { askToLose } from '@/www/shared/prompts'

type IsUnsaved = () => boolean
type Holder = Set<IsUnsaved>

const key: InjectionKey<Holder> = Symbol('unsaved work')
const holdsSome = (holder: Holder) => [...holder].some((isUnsaved) => isUnsaved())

/** All that is typed and not saved, wherever it stands. */
const everything: Holder = shallowReactive(new Set<IsUnsaved>())
export const anyUnsaved: IsUnsaved = () => holdsSome(everything)

/** What stands on a screen, text that may go without a question included. */
const screenKey: InjectionKey<Holder> = Symbol('work on a screen')

/**
 * Tells that a component holds text that its screen lets go without a question, as a reply box does. Only when the right to
 * the screen is taken away it stays, to be copied.
 */
export function useTyped(isTyped: IsUnsaved): void {
  const holder = inject(screenKey, undefined)
  holder?.add(isTyped)
  onScopeDispose(() => holder?.delete(isTyped))
}

/** For the place of a screen: whether anything typed stands on it. */
export function useTypedInside(): IsUnsaved {
  const holder: Holder = new Set()
  const isTyped = () => holdsSome(holder)
  useTyped(isTyped)
  provide(screenKey, holder)
  return isTyped
}

/**
 * Tells that a component holds typed work, so that the dialog, page or screen around it asks before it takes that away:
 * `useUnsaved(() => draft.value !== kept)`.
 */
export function useUnsaved(isUnsaved: IsUnsaved): void {
  useTyped(isUnsaved)
  for (const holder of new Set([everything, inject(key, everything)])) {
    holder.add(isUnsaved)
    onScopeDispose(() => holder.delete(isUnsaved))
  }
}

/** For a component that can be closed with others inside: whether one of those holds typed work. */
export function useUnsavedInside(): IsUnsaved {
  const holder: Holder = new Set()
  provide(key, holder)
  return () => holdsSome(holder)
}

/** For the frame of an editor: whether the editor that draws it holds typed work. */
export function useUnsavedAround(): IsUnsaved {
  const holder = inject(key, everything)
  return () => holdsSome(holder)
}

/** Goes on at once where nothing is lost, otherwise when the agent agrees. */
export function leaveUnsaved(isUnsaved: boolean, goOn: () => void): void {
  if (!isUnsaved) return goOn()
  const { getLngStr } = Main_MultiLang
  askToLose(getLngStr('unsaved_tip'), goOn, {
    confirm: getLngStr('unsaved_discard'),
    cancel: getLngStr('unsaved_keep'),
  })
}

/** Whether a value has changed since this call: `const changed = changesOf(() => draft)`. */
export function changesOf(value: () => unknown): IsUnsaved {
  const before = JSON.stringify(value())
  return () => JSON.stringify(value()) !== before
}
