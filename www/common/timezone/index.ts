interface Timezone {
  id: number
  name: string
  /** Such as "+08:00"; it stays the same in summer. */
  utc_offset: string
}

/** In the order of the names in each language's file. */
const offsets = `
  +00:00
  +02:00 +03:30 +04:00 +05:00 +05:30 +05:30 +06:00 +06:30 +07:00 +07:00 +08:00 +08:00
  +08:00 +08:00 +08:00 +09:00 +09:00 +09:30 +10:00 +10:00
  +02:00 +02:00 +03:00
  +00:00 +00:00 +01:00 +01:00 +01:00 +01:00 +03:00
  +12:00 +12:00
  -03:00 -03:00 -03:30 -04:00 -04:00 -05:00 -05:00 -06:00 -06:00 -07:00 -08:00 -07:00
  -09:00 -10:00
`
  .trim()
  .split(/\s+/)

const files = import.meta.glob<{ default: string[] }>('./timezone_*.json')

/** The time zones of a choice, named in the language, or in English where it has no names. */
export async function loadTimezone(lng: string): Promise<Timezone[]> {
  const { default: names } = await (files[`./timezone_${lng}.json`] ?? files['./timezone_en.json']!)()
  return names.map((name, i) => ({ id: i + 1, name, utc_offset: offsets[i]! }))
}
