/*
 * Draws the faces of AI employees as SVG text, once, when the module loads. Each entry of `faces`
 * gives two colours and a finished piece for the head; `drawn` sets these into a common figure,
 * and the map files the result under the name at the same place in `robotFaces`.
 */
import { robotFaces } from '@/contract/robots'

/**
 * `head` is SVG markup already coloured by one of the functions below, while the other two are
 * plain colours.
 */
interface Face {
  ground: string
  body: string
  /** What it wears on its head. */
  head: string
}

const antenna = (colour: string) =>
  `<path d="M48 24V14" stroke="${colour}" stroke-width="3"/><circle cx="48" cy="12" r="4" fill="${colour}"/>`
const cap = (colour: string) => `<path d="M26 34c0-18 44-18 44 0h6v5H26z" fill="${colour}"/>`
const phones = (colour: string) =>
  `<path d="M24 48C22 12 74 12 72 48" fill="none" stroke="${colour}" stroke-width="4"/>
   <path d="M72 54q0 14-14 14" fill="none" stroke="${colour}" stroke-width="2.5"/>`
const bow = (colour: string) =>
  `<path d="M48 24l-13-7v14zM48 24l13-7v14z" fill="${colour}"/><circle cx="48" cy="24" r="3.5" fill="${colour}"/>`
const horns = (colour: string) =>
  `<path d="M37 27l-5-12M59 27l5-12" stroke="${colour}" stroke-width="3"/>
   <circle cx="32" cy="14" r="3.5" fill="${colour}"/><circle cx="64" cy="14" r="3.5" fill="${colour}"/>`
const tuft = (colour: string) => `<path d="M48 26c-9-6-3-13 2-16-1 6 8 8-2 16z" fill="${colour}"/>`

/**
 * The order counts, since names are matched by place: the third name gets the third face. There
 * must be at least as many faces as names, or `drawn` would fail on a missing entry while the
 * module loads.
 */
const faces: Face[] = [
  { ground: '#cdebe6', body: '#0b8276', head: phones('#0d5a51') },
  { ground: '#d3e2fb', body: '#3b6db4', head: cap('#5f93dc') },
  { ground: '#fbdcd4', body: '#d4614a', head: bow('#d4614a') },
  { ground: '#e0daf6', body: '#6b57b8', head: tuft('#6b57b8') },
  { ground: '#dce5e7', body: '#526a72', head: antenna('#526a72') },
  { ground: '#fbe6c0', body: '#c7811f', head: horns('#c7811f') },
]

/**
 * Later shapes cover earlier ones, so `head` comes right after the ground. The band of `phones`
 * ends at x 24 and 72, where the side pieces drawn next hide its ends.
 */
const drawn = ({ ground, body, head }: Face) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">
  <rect width="96" height="96" fill="${ground}"/>${head}
  <rect x="22" y="44" width="8" height="14" rx="4" fill="${body}"/><rect x="66" y="44" width="8" height="14" rx="4" fill="${body}"/>
  <rect x="27" y="30" width="42" height="38" rx="14" fill="#fff"/>
  <rect x="33" y="38" width="30" height="20" rx="9" fill="#24514b"/>
  <circle cx="42" cy="48" r="3.2" fill="#6ff0dc"/><circle cx="54" cy="48" r="3.2" fill="#6ff0dc"/>
  <path d="M20 96c0-26 56-26 56 0z" fill="${body}"/><path d="M42 76h12l-6 8z" fill="#fff" opacity=".85"/>
</svg>`

/** The faces among which AI employees choose, by their addresses below that of all faces. */
export const drawnFaces = new Map(robotFaces.map((name, place) => [name, drawn(faces[place]!)]))
