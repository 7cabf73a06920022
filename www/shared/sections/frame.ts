import { inject, onMounted, onUnmounted, provide, type InjectionKey } from 'vue'
import type { SectionNavigator } from './sectionNavigator'

const key: InjectionKey<SectionNavigator | undefined> = Symbol('section frame')

export const provideNavigator = (navigator?: SectionNavigator): void => provide(key, navigator)

/** The menu beside which a page stands, where the page can fold it away. */
export const useNavigator = (): SectionNavigator | undefined => inject(key, undefined)

/** For what needs the whole width, as long as it is open: the menu around it makes room. */
export function useWholeWidth(): void {
  const outer = useNavigator()
  let madeRoom = false
  onMounted(() => {
    if (!outer || outer.state.hidden) return
    outer.setWindowLeft()
    madeRoom = true
  })
  onUnmounted(() => {
    if (madeRoom && outer?.state.hidden) outer.setWindowLeft()
  })
}
