import type { Store } from '../store/store'
import { wordsIn, type Words } from '../samplePieces/words'
import { companyOf } from '../company/staff'

/** What the company itself wrote on a platform is in its own language. */
export const companyWords = (store: Store): Words =>
  wordsIn(companyOf({ store }).language === 'en' ? 'en' : 'cn')
