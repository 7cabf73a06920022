import { readablePlace } from '@/contract/places/placeNames'
import { isChinesePage, placeName } from './placeName'

/** Where an address lies, as the page's readers say it. */
export const foundPlace = (found: string): string =>
  isChinesePage() ? found : readablePlace(found, placeName)
