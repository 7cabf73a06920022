import { sameText } from './tokens'
import { anyOf, whole } from './wording'

// Each hears a text without blanks and marks.

const yes = whole(anyOf`[是对]的?|yes|yeah|yep`)
const thanks = '(?:谢谢)?'
const agreement = whole(
  `${anyOf`
  好[的吧啊呀]?|行的?|可以的?|嗯+|[要有]的?|需要|没问题
  okay|ok|okey|sure|fine|alright|yesplease
`}${thanks}`,
)
const refusal = whole(
  `${anyOf`
  否|不[是对要用行]?|不需要|没有?
  no|nope|nah|nothanks|nothankyou
`}了?${thanks}`,
)

/** Whether somebody says no more than yes. */
export const isYes = (said: string): boolean => yes.test(sameText(said))

/** Whether somebody says yes to what they were just asked, in whatever word. */
export const agrees = (said: string): boolean => isYes(said) || agreement.test(sameText(said))

export const declines = (said: string): boolean => refusal.test(sameText(said))
