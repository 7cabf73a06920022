import { accessway } from '@/contract/enums'
import { textFor, type MultiLanguageText, type VisitorLanguage } from '@/contract/visitorLanguages'
import type { SettingName } from '@/contract/settings'
import type { VisitorFeatures } from '@/contract/visitorLink'
import { LONGEST_TEXT } from '@/contract/visitorRequests'
import type { Office } from '../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { isSystems } from '@/cloud/language/languages/visitorTexts'

interface CompanyFeatures extends VisitorFeatures {
  /** Whether visitors may read earlier conversations, and whether these wait until they ask. */
  history: boolean
  newestFirst: boolean
}

/** The settings from which they come. */
export const featureSettings = ['cwebfeatures', 'cmpredict', 'evatset'] as const satisfies SettingName[]

/** What the company's settings let visitors do. */
export function visitorFeatures(office: Office, language?: VisitorLanguage): CompanyFeatures {
  const { store, uploadMaxSize } = office
  const features = readSetting(store, 'cwebfeatures')
  const rating = readSetting(store, 'evatset') ?? {}
  const tip = rating.tip ? textFor(rating.tip, language) : ''
  const tags = (list: MultiLanguageText[] = []) => list.map((tag) => textFor(tag, language))
  return {
    maxlength: LONGEST_TEXT,
    maxsize: uploadMaxSize,
    files: features.filetransfer === 1,
    notices: features.webnotify === 1,
    dictation: features.speechtotext === 1,
    branding: features.hidelogo === 0,
    preview: readSetting(store, 'cmpredict') === 1,
    history: features.viewhistory === 1,
    newestFirst: features.viewlatest === 1,
    rating: {
      // The page has the system's own words in its language.
      tip: isSystems('rate_tip', tip) ? '' : tip,
      tags: [tags(rating.unsattags), tags(rating.sattags)],
      tagNeeded: rating.unsattagsreqd === 1,
      remarkNeeded: rating.unsatcontreqd === 1,
    },
  }
}

/** What the page of somebody who comes by this channel learns of it; customers of platforms have none before they write. */
export function pageFeatures(features: CompanyFeatures, channel?: number): VisitorFeatures {
  const { history: _, newestFirst: __, ...shown } = features
  // Platforms let their customers send files whatever the web chat does.
  return { ...shown, files: shown.files || channel !== accessway.web }
}
