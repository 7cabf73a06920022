import { widgetType } from '@/contract/widgets'

/** How the chat button and window stand on a page, on computers and, with another ending, on phones. */
const place = { btnstyle: 0, pagepos: 0, sidespace: 24, bottomspace: 24, showmode: 0 }
const phonePlace = Object.fromEntries(Object.entries(place).map(([name, value]) => [`${name}_mobile`, value]))

const presets = {
  themecolor: '#0B8276',
  sound: 1,
  ntcvisible: 0,
  ntccontent: '{}',
  ntcurl: '',
  smvisible: 0,
  smitems: '{}',
}

const pluginPresets = {
  ...place,
  winsize: 3,
  usedesktop: 0,
  ...phonePlace,
  height_mobile: 6,
  preview: 1,
  keepstate: 1,
  autostart: 0,
  startdelay: 30,
  startonline: 1,
}

/**
 * The settings of a widget with everything that pages count on: what was never saved is as the company would want it.
 * Each page that configures widgets has its presets here.
 */
export function wholeSettings(stored = '{}', apptype: number, companyName: string): object {
  const own =
    apptype === widgetType.plugin ? pluginPresets : { title: JSON.stringify({ default: companyName }) }
  return { ...presets, ...own, ...(JSON.parse(stored) as object) }
}

export function isRecordText(text: string): boolean {
  try {
    const value: unknown = JSON.parse(text)
    return typeof value === 'object' && value !== null && !Array.isArray(value)
  } catch {
    return false
  }
}
