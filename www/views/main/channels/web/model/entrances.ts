/*
 * Manages the settings of the contact buttons a widget offers beside its chat. Stored settings are
 * prepared for a draft, `shown` derives the mock-up's buttons from that draft, and `check` tidies
 * the fields and looks for the first entrance that is switched on but incomplete. The telephone
 * differs from the rest, since its number may come from the widget, the agent or the company.
 */
import { isInForm } from '@/contract/customerValues'
import type { Entrance, EntranceSettings } from '@/contract/widgetLook'
import type { AppearanceSettings } from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import { JSConfig } from '@/www/shared/config/config'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { widgets } from '../widgets'
import { countryCodes } from './countryCodes'
import { useWidgetDraft } from './widgetDraft'

const { getLngStr } = Settings_Web_MultiLang

/**
 * The names of those settings whose values are strings, so that the loop in `check` can assign
 * trimmed text to any of them.
 */
type TextField = {
  [Name in keyof EntranceSettings]: EntranceSettings[Name] extends string ? Name : never
}[keyof EntranceSettings]

/** Which number the telephone entrance gives. */
export const telPriority = { company: 0, agent: 1, own: 2 } as const

/** The entrances in the order in which they are shown and checked, each with the switch that shows it. */
const shownBy: [Entrance['kind'], keyof EntranceSettings][] = [
  ['tel', 'showtel'],
  ['messenger', 'showmsger'],
  ['line', 'showline'],
  ['whatsapp', 'showwa'],
  ['email', 'showemail'],
  ['telegram', 'showtg'],
]

/** The other ways to the company that a widget offers. */
export function useEntrances() {
  const draft = useWidgetDraft<EntranceSettings & AppearanceSettings>({
    prepare(settings) {
      // A code that isn't offered is emptied, so that `check` asks for a choice if WhatsApp is
      // switched on. `String` lets a code stored as a number match, such as 86 with "86".
      if (!countryCodes().some(({ code }) => code === String(settings.wacode))) settings.wacode = ''
    },
    check,
  })
  /** Without a number visitors get no phone button. */
  function hasNumber(): boolean {
    // The company's own choice of number counts alone, without a fallback. For the agent's, the
    // telephone or mobile number of the signed-in agent is enough, and the company's number steps
    // in when both are empty. For the company's, the agent's numbers aren't looked at.
    const { telpriority, customtel } = draft.settings
    if (telpriority === telPriority.own) return Boolean(customtel.trim())
    const { tel = '', mobile = '' } = (telpriority === telPriority.agent && JSConfig.OperatorInfo) || {}
    return Boolean(tel || mobile || widgets.current?.companytel)
  }
  /** Those that are switched on, as the mock-up shows them. */
  const shown = (): Entrance[] =>
    shownBy.flatMap(([kind, field]) =>
      draft.settings[field] === 1 && (kind !== 'tel' || hasNumber()) ? [{ kind, url: '' }] : [],
    )
  return { draft, shown }
}

function check(settings: EntranceSettings): Refusal | undefined {
  // Trimming comes before the checks, so that blanks count as empty; null and undefined become
  // empty strings as well.
  const typed: TextField[] = ['customtel', 'msgerpageid', 'lineinfo', 'wanum', 'emaiinfo', 'tginfo']
  for (const field of typed) settings[field] = String(settings[field] ?? '').trim()
  const modes = ['msgerintmode', 'lineintmode', 'waintmode', 'emailintmode', 'tgintmode'] as const
  for (const mode of modes) settings[mode] = 1

  const hasOwnNumber = settings.telpriority === telPriority.own
  // Where visitors get another number, the one that was stored stays.
  if (!hasOwnNumber) {
    // The stored settings are read from the current widget, so one must be open when this runs.
    // Text typed into the hidden field is dropped here.
    const stored = JSON.parse(widgets.current!.settings) as Partial<EntranceSettings>
    settings.customtel = stored.customtel ?? ''
  }
  const { showtel, customtel, showmsger, msgerpageid, showline, lineinfo } = settings
  const { showwa, wacode, wanum, showemail, emaiinfo, showtg, tginfo } = settings
  // Each row pairs a condition with the field to point at and its text. The switches are 0 or 1,
  // so a condition may yield 0 or a string and is judged only by truthiness. For WhatsApp the code
  // comes first: with both parts empty `wacode` is named, and `wanum` only once a code is chosen.
  const wrong: [isWrong: unknown, field: string, text: Parameters<typeof getLngStr>[0]][] = [
    [showtel && hasOwnNumber && !customtel, 'customtel', 'entrance_78'],
    [showmsger && !msgerpageid, 'msgerpageid', 'entrance_79'],
    [showline && !lineinfo, 'lineinfo', 'entrance_80'],
    [showwa && !(wacode && wanum), wacode ? 'wanum' : 'wacode', 'entrance_82'],
    [showemail && !isInForm('email', emaiinfo), 'emaiinfo', 'entrance_83'],
    [showtg && !tginfo, 'tginfo', 'entrance_84'],
  ]
  // Only the first problem is reported: if both the telephone and the LINE entrance are
  // incomplete, the telephone's field is named.
  const first = wrong.find(([isWrong]) => isWrong)
  return first && { field: first[1], text: getLngStr(first[2]) }
}
