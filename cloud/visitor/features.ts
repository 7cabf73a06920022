import { textFor, type MultiLanguageText, type VisitorLanguage } from '@/contract/visitorLanguages'
import { LONGEST_TEXT, type VisitorFeatures } from '@/contract/visitorLink'
import type { Office } from '../office'
import { COMPANY, readSetting } from '../settings/records'

type Switch = 0 | 1 | '0' | '1'
const isOn = (value: Switch | undefined, byDefault: boolean) =>
  value === undefined ? byDefault : Number(value) === 1

interface WindowFeatures {
  filetransfer?: Switch
  webnotify?: Switch
  viewhistory?: Switch
  viewlatest?: Switch
}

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
  const setting = <T>(name: string, fallback: T) => readSetting(office.store, COMPANY, name, fallback)
  const features = setting<WindowFeatures>('cwebfeatures', {})
  const rating = setting<RatingSetting>('evatset', {})
  const tags = (list: RatingSetting['sattags']) => (list || []).map((tag) => textFor(tag, language))
  return {
    maxlength: LONGEST_TEXT,
    maxsize: office.uploadMaxSize,
    files: isOn(features.filetransfer, false),
    notices: isOn(features.webnotify, true),
    preview: isOn(setting<Switch>('cmpredict', 0), false),
    history: isOn(features.viewhistory, true),
    newestFirst: isOn(features.viewlatest, true),
    rating: {
      tip: rating.tip ? textFor(rating.tip, language) : '',
      tags: [tags(rating.unsattags), tags(rating.sattags)],
      tagNeeded: isOn(rating.unsattagsreqd, false),
      remarkNeeded: isOn(rating.unsatcontreqd, false),
    },
  }
}

/** Whether a conversation ends when its visitor closes the page. */
export const endsWithPage = ({ store }: Office): boolean =>
  isOn(readSetting<Switch>(store, COMPANY, 'vcwautoend', 1), true)

/** Whether visitors are asked for a rating when a conversation has ended. */
export const asksForRating = ({ store }: Office): boolean =>
  isOn(readSetting<Switch>(store, COMPANY, 'evatauto', 1), true)
