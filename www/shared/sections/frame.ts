import { inject, provide, type InjectionKey } from 'vue'
import type { SectionNavigator } from './sectionNavigator'

const key: InjectionKey<SectionNavigator | undefined> = Symbol('section frame')

export const provideNavigator = (navigator?: SectionNavigator): void => provide(key, navigator)

/** The menu beside which a page stands, where the page can fold it away. */
export const useNavigator = (): SectionNavigator | undefined => inject(key, undefined)
