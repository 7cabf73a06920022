import {
  computed,
  inject,
  provide,
  ref,
  watchEffect,
  type ComputedRef,
  type InjectionKey,
  type Ref,
} from 'vue'

/** What rows need for their links, in pixels: all side by side, and with a menu in place of all but the first. */
interface Needed {
  whole: number
  folded: number
}

interface LinkRoom {
  tell: (needed: Needed) => void
  folds: Readonly<Ref<boolean>>
}

const key: InjectionKey<LinkRoom> = Symbol('linkRoom')

/** For a table: what the widest `RowLinks` in it needs. `folds` tells whether they have to do with less. */
export function provideLinkRoom(folds: Readonly<Ref<boolean>>): Ref<Needed> {
  const most = ref<Needed>({ whole: 0, folded: 0 })
  const tell = ({ whole, folded }: Needed) => {
    const { value } = most
    // Rows come and go while a list is scrolled; its column stays as wide as the widest that was there.
    if (whole > value.whole || folded > value.folded)
      most.value = { whole: Math.max(whole, value.whole), folded: Math.max(folded, value.folded) }
  }
  provide(key, { tell, folds })
  return most
}

/** For the links of a row: whether all but the first stand in a menu. */
export function useLinkRoom(needed: () => Needed): ComputedRef<boolean> {
  const room = inject(key, undefined)
  if (room) watchEffect(() => room.tell(needed()))
  return computed(() => room?.folds.value ?? false)
}
