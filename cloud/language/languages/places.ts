import latin from '@/contract/places/latin.json'
import { placeNamer, readablePlace } from '@/contract/places/placeNames'
import { programLanguages, type ProgramLanguage } from '@/contract/programLanguages'

/** Says where an address lies as readers of the language do. */
export function placesIn(lng: ProgramLanguage): (found: string) => string {
  const language = programLanguages[lng]
  const placeName = placeNamer(language, new Map(Object.entries(latin)))
  return (found) => readablePlace(found, language, placeName)
}
