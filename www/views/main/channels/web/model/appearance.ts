/*
 * Holds the editable look and behaviour of a widget, and the state of the mock-up beside it. The
 * type of widget decides which check guards the draft: plugins have their start delay checked, the
 * others their titles. A check returns a refusal that names the field, or undefined when the
 * settings may be saved.
 */
import { reactive } from 'vue'
import {
  widgetTexts,
  widgetType,
  type AppearanceSettings,
  type WidgetTexts,
  type WidgetType,
} from '@/contract/widgets'
import { Settings_Web_MultiLang } from '@/www/i18n/main/channels/web'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { useWidgetDraft } from './widgetDraft'

const { getLngStr } = Settings_Web_MultiLang

export type Device = 'pc' | 'mobile'

/** What the mock-up shows: a device, with the chat window open or its button alone. */
export const newMockup = () => {
  const mockup = reactive({
    device: 'pc' as Device,
    open: true,
    // It writes to `mockup` and not to `this`, so the method still works when it is passed on by
    // itself as a handler.
    show(device: Device, open: boolean): void {
      Object.assign(mockup, { device, open })
    },
  })
  return mockup
}
export type Mockup = ReturnType<typeof newMockup>

const FULL_HEIGHT = 6
const LONGEST_DELAY = 300

export const trimmed = (texts: WidgetTexts): WidgetTexts =>
  Object.fromEntries(Object.entries(texts).map(([language, text]) => [language, text.trim()]))

/** The settings of how a widget looks and behaves. */
export const useAppearance = (type: WidgetType) =>
  useWidgetDraft<AppearanceSettings>({
    prepare(settings) {
      if (type === widgetType.plugin && !settings.usedesktop) settings.height_mobile = FULL_HEIGHT
    },
    check: type === widgetType.plugin ? checkDelay : checkTitle,
  })

function checkDelay({ startdelay }: AppearanceSettings): Refusal | undefined {
  // Both ends are allowed: 0 and 300 pass, -1 and 301 don't. NaN fails both comparisons and is
  // refused too.
  const isFitting = startdelay >= 0 && startdelay <= LONGEST_DELAY
  return isFitting ? undefined : { field: 'startdelay', text: getLngStr('appearance_41') }
}

/**
 * Titles are JSON text with one entry for each language. With {"en":"Hi","fr":" "} the French
 * title trims to nothing and the refusal names `title.fr`. The trimmed titles are written back
 * only when none is empty, so a refused draft keeps what was typed.
 */
function checkTitle(settings: AppearanceSettings): Refusal | undefined {
  const titles = trimmed(widgetTexts(settings.title))
  const empty = Object.keys(titles).find((language) => !titles[language as keyof WidgetTexts])
  if (empty) return { field: `title.${empty}`, text: getLngStr('appearance_42') }
  settings.title = JSON.stringify(titles)
  return undefined
}
