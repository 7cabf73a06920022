import type { InjectionKey } from 'vue'

/** The visible name above a control, for those who can't see that it stands there. */
export const fieldName: InjectionKey<() => string> = Symbol('field name')
