import type { EntranceSettings, UsabilitySettings, WelcomeApps } from '@/contract/widgetLook'
import { widgetType } from '@/contract/widgets'
import type { companyOf } from '@/cloud/company/profile/shown'
import { visitorText } from '@/cloud/language/languages/visitorTexts'

/** How the chat button and window stand on a page, on computers and, with another ending, on phones. */
const place = { btnstyle: 0, pagepos: 0, sidespace: 24, bottomspace: 24, showmode: 0 }
const phonePlace = Object.fromEntries(Object.entries(place).map(([name, value]) => [`${name}_mobile`, value]))

const entrances: EntranceSettings = {
  showtel: 1,
  telpriority: 0,
  customtel: '',
  showmsger: 0,
  msgerintmode: 1,
  msgerpageid: '',
  showline: 0,
  lineintmode: 1,
  lineinfo: '',
  showwa: 0,
  waintmode: 1,
  wacode: '',
  wanum: '',
  showemail: 0,
  emailintmode: 1,
  emaiinfo: '',
  showtg: 0,
  tgintmode: 1,
  tginfo: '',
}

const usability: UsabilitySettings = { allowinitchat: 0 }

/** It greets in the company's language until somebody writes another text. */
function welcome(language: string) {
  const apps: WelcomeApps = {
    chat: { visible: 1, title: { default: visitorText('start', language) } },
    links: { visible: 0, items: [] },
  }
  return {
    wlcmvisible: 0,
    wlcmlogo: '',
    wlcmcontent: JSON.stringify({ default: visitorText('welcome', language) }),
    wlcmapps: JSON.stringify(apps),
  }
}

const presets = {
  ...entrances,
  ...usability,
  themecolor: '#0B8276',
  sound: 1,
  ntcvisible: 0,
  ntccontent: '{}',
  ntcurl: '',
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

/** Fields that an agent can leave empty. */
const spaces = new Set(Object.keys(phonePlace).flatMap((name) => [name, name.replace('_mobile', '')]))

/** What was stored in place of a preset: a number may come as text and the other way round, all else isn't meant. */
function fitting(name: string, preset: string | number, stored: unknown): unknown {
  if (stored === null && spaces.has(name)) return null
  const isText = typeof stored === 'string'
  if (!isText && typeof stored !== 'number') return preset
  if (typeof preset === 'string') return String(stored)
  const number = isText && !stored.trim() ? NaN : Number(stored)
  return Number.isFinite(number) ? number : preset
}

/**
 * The settings of a widget with everything that pages count on: what was never saved, or can't be what it says, is as the
 * company would want it. Each page that configures widgets has its presets here.
 */
export function wholeSettings(stored = '{}', apptype: number, company: ReturnType<typeof companyOf>): object {
  const own =
    apptype === widgetType.plugin
      ? { ...welcome(company.language), ...pluginPresets }
      : { title: JSON.stringify({ default: company.name }) }
  const given = JSON.parse(stored) as Record<string, unknown>
  const known = Object.entries({ ...presets, ...own }).map(([name, preset]) => [
    name,
    Object.hasOwn(given, name) ? fitting(name, preset, given[name]) : preset,
  ])
  return { ...given, ...Object.fromEntries(known) }
}

export function isRecordText(text: string): boolean {
  try {
    const value: unknown = JSON.parse(text)
    return typeof value === 'object' && value !== null && !Array.isArray(value)
  } catch {
    return false
  }
}
