import { readablePlace } from '@/contract/places/placeNames'
import { placeName } from './placeName'

/** Where an address lies, as the page's readers say it. */
export const foundPlace = (found: string): string =>
  readablePlace(found, document.documentElement.lang, placeName)
