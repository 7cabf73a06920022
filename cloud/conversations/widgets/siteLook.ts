import { phoneHeights, windowSizes, type AppearanceSettings } from '@/contract/widgets'
import type { SiteLook } from '@/contract/widgetLook'
import { visitorText } from '@/cloud/language/languages/visitorTexts'

const shown = ['always', 'talking', 'never'] as const
const STANDARD_SIZE = 3
/** The distance of a button whose field was emptied. */
const USUAL_SPACE = 24

const isOn = (flag: unknown) => Number(flag) === 1

/** How a plug-in widget stands on the company's pages; phones have settings of their own only where it wants that. */
export function siteLook(settings: AppearanceSettings, lng?: string): SiteLook {
  const button = (ending: '' | '_mobile') => ({
    edge: isOn(settings[`btnstyle${ending}`]),
    left: isOn(settings[`pagepos${ending}`]),
    side: settings[`sidespace${ending}`] ?? USUAL_SPACE,
    bottom: settings[`bottomspace${ending}`] ?? USUAL_SPACE,
    shown: shown[settings[`showmode${ending}`]] ?? 'always',
  })
  const [width, height] = windowSizes[settings.winsize - 1] ?? windowSizes[STANDARD_SIZE - 1]!
  const hasPhones = isOn(settings.usedesktop)
  return {
    desktop: { ...button(''), width, height },
    phone: {
      ...button(hasPhones ? '_mobile' : ''),
      share: (hasPhones && phoneHeights[settings.height_mobile - 1]) || 100,
    },
    preview: isOn(settings.preview),
    keepstate: isOn(settings.keepstate),
    chat: visitorText('title', lng),
    news: visitorText('new_messages', lng),
    ...(isOn(settings.autostart) && {
      opening: { after: Number(settings.startdelay) || 0, onlyOnline: isOn(settings.startonline) },
    }),
  }
}
