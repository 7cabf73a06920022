/*
 * Puts together a small SVG text for each scene from a base shape, a mark and a colour. `looks`
 * chooses the three by the scene's key, `drawn` sets them into one frame, and the result is a list
 * of pairs of path and picture. All pictures are made once, when the module is loaded.
 */
import type { SceneKey } from './scenes'

/**
 * The four bases stay within the first 28 of the 40 units each way, which leaves the lower right
 * corner to the mark.
 */
const bubble = '<path d="M5 9a3 3 0 0 1 3-3h17a3 3 0 0 1 3 3v11a3 3 0 0 1-3 3H15l-6 5v-5H8a3 3 0 0 1-3-3z"/>'
const tag = '<path d="M5 8a3 3 0 0 1 3-3h8l12 12-10 10L5 15z"/><circle cx="11" cy="11" r="1.6"/>'
const star = '<path d="M16 5l3.4 7 7.6 1-5.6 5.3 1.4 7.6L16 22.2l-6.8 3.7 1.4-7.6L5 13l7.6-1z"/>'
const door = '<path d="M18 6H9a2 2 0 0 0-2 2v16a2 2 0 0 0 2 2h9M14 16h13m-4-4l4 4-4 4"/>'

/** What sets the automation off stands small at the corner. */
const marks = {
  hand: '<path d="M27 34v-6m3 5v-7m3 7v-6m-6 4c-2-1-3 1-2 3 1 3 3 4 5 4s4-2 4-5"/>',
  key: '<circle cx="28" cy="32" r="2.6"/><path d="M30.5 31.5H36m-2 0v2.5"/>',
  clock: '<circle cx="31" cy="31" r="4.5"/><path d="M31 28.5V31l1.8 1.2"/>',
  sleep: '<path d="M27.5 28h3.5l-3.5 4.5H31m1.5-1.5h2.5l-2.5 3.5H35"/>',
  agent: '<circle cx="31" cy="29" r="2.3"/><path d="M26.8 35.5c.4-5 8-5 8.4 0"/>',
  cog: '<circle cx="31" cy="31" r="2.2"/><path d="M31 26.5v2m0 5v2M26.5 31h2m5 0h2M28 28l1.2 1.2m3.6 3.6L34 34M34 28l-1.2 1.2m-3.6 3.6L28 34"/>',
  pin: '<path d="M31 36c-5-5.5-3.5-9.5 0-9.5s5 4 0 9.5z"/><circle cx="31" cy="30" r="1"/>',
  globe: '<circle cx="31" cy="31" r="4.5"/><path d="M26.5 31h9M31 26.5c-2.6 3-2.6 6 0 9 2.6-3 2.6-6 0-9"/>',
  choice:
    '<rect x="26.5" y="27" width="9" height="3" rx="1.5"/><rect x="26.5" y="32" width="9" height="3" rx="1.5"/>',
}

/**
 * Each colour goes with one base: green with bubbles, amber with tags, violet with stars and grey
 * with the door.
 */
const GREEN = '#0B8276'
const AMBER = '#96600F'
const VIOLET = '#5A4A9C'
const GREY = '#526A72'

/**
 * The record has to name every `SceneKey`, so a scene without a look doesn't compile. Two scenes
 * may look the same, as the two feedback labels do, since their paths still differ by key.
 */
const looks: Record<SceneKey, [base: string, mark: keyof typeof marks, colour: string]> = {
  enterpriseWelcomeMessageData: [bubble, 'hand', GREEN],
  keywordAutomaticReplyData: [bubble, 'key', GREEN],
  customerTimeoutReplyData: [bubble, 'clock', GREEN],
  followUpInactiveCustomerData: [bubble, 'sleep', GREEN],
  customerEndDialogueReplyData: [bubble, 'agent', GREEN],
  systemEndDialogueReplyData: [bubble, 'cog', GREEN],
  regionCustomerReplyData: [bubble, 'pin', GREEN],
  browserLanguageReplyData: [bubble, 'globe', GREEN],
  keywordCustomerLabelData: [tag, 'agent', AMBER],
  keywordDialogueLabelData: [tag, 'key', AMBER],
  feedbackCustomerLabelData: [tag, 'choice', AMBER],
  feedbackDialogueLabelData: [tag, 'choice', AMBER],
  systemEndDialogueInviteEvalData: [star, 'cog', VIOLET],
  customerEndDialogueInviteEvalData: [star, 'agent', VIOLET],
  timeoutAutomaticEndData: [door, 'clock', GREY],
}

const drawn = (key: SceneKey) => {
  const [base, mark, colour] = looks[key]
  // SVG paints in the order of writing. The white disc must come after the base, to clear the
  // corner where the two overlap, and before the mark, which it would otherwise hide.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40" viewBox="0 0 40 40" fill="none"
  stroke="${colour}" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round">
  ${base}<circle cx="31" cy="31" r="8" fill="#fff" stroke="none"/><g stroke-width="1.3">${marks[mark]}</g>
</svg>`
}

/** A picture of each scene by its path. */
export const scenePictures = (Object.keys(looks) as SceneKey[]).map(
  (key) => [`/scenes/${key}.svg`, drawn(key)] as const,
)
