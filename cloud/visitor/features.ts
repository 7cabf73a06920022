import type { settingDefaults } from '@/contract/settingDefaults'
import { textFor, type MultiLanguageText, type VisitorLanguage } from '@/contract/visitorLanguages'
import { LONGEST_TEXT, type VisitorFeatures } from '@/contract/visitorLink'
import type { Office } from '../office'
import { COMPANY, readCompanySetting, readSetting } from '../settings/records'

/** Switches are saved as numbers by some screens and as texts by others. */
type Switch = 0 | 1 | '0' | '1'
const isOn = (value: Switch | undefined) => Number(value) === 1

type WindowFeatures = Record<'filetransfer' | 'webnotify' | 'viewhistory' | 'viewlatest', Switch>

interface RatingSetting {
  tip?: MultiLanguageText
  sattags?: MultiLanguageText[] | ''
  unsattags?: MultiLanguageText[] | ''
  unsattagsreqd?: Switch
  unsatcontreqd?: Switch
}

interface CompanyFeatures extends VisitorFeatures {
  /** Whether visitors may read earlier conversations, and whether these wait until they ask. */
  history: boolean
  newestFirst: boolean
}

/** What the company's settings let visitors do. */
export function visitorFeatures(office: Office, language?: VisitorLanguage): CompanyFeatures {
  const { store, uploadMaxSize } = office
  const features = JSON.parse(readCompanySetting(store, 'cwebfeatures')) as WindowFeatures
  const rating = readSetting<RatingSetting>(store, COMPANY, 'evatset', {})
  const tags = (list: RatingSetting['sattags']) => (list || []).map((tag) => textFor(tag, language))
  return {
    maxlength: LONGEST_TEXT,
    maxsize: uploadMaxSize,
    files: isOn(features.filetransfer),
    notices: isOn(features.webnotify),
    preview: isSwitchedOn(office, 'cmpredict'),
    history: isOn(features.viewhistory),
    newestFirst: isOn(features.viewlatest),
    rating: {
      tip: rating.tip ? textFor(rating.tip, language) : '',
      tags: [tags(rating.unsattags), tags(rating.sattags)],
      tagNeeded: isOn(rating.unsattagsreqd),
      remarkNeeded: isOn(rating.unsatcontreqd),
    },
  }
}

type SwitchName = Extract<keyof typeof settingDefaults, 'cmpredict' | 'vcwautoend' | 'evatauto'>

/** Whether a setting with a single switch is on. */
export const isSwitchedOn = ({ store }: Office, name: SwitchName): boolean =>
  isOn(readCompanySetting(store, name) as Switch)
