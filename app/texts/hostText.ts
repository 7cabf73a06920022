import big5 from './host_big5.json'
import cn from './host_cn.json'
import en from './host_en.json'
import kr from './host_kr.json'
import th from './host_th.json'
import vi from './host_vi.json'

export type HostTexts = Readonly<Record<keyof typeof cn, string>>

const languages = new Map<string, HostTexts>(Object.entries({ big5, cn, en, kr, th, vi }))

/** The host's own captions in a language: `hostText('en').copy`. An unknown language gives English. */
export function hostText(lng: string): HostTexts {
  return languages.get(lng) ?? en
}
