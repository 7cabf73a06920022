import { byAddress } from './screenSlot'

/** The screens of settings, channels and the like, which others hold. */
export const innerScreens = byAddress(import.meta.glob('../views/main/*/*/**/*.screen.vue'))
