import { appliances } from './appliances'
import { bank } from './bank'
import { broadband } from './broadband'
import { carRental } from './carRental'
import { clothes } from './clothes'
import { dentist } from './dentist'
import { electricity } from './electricity'
import { furniture } from './furniture'
import { garage } from './garage'
import { gym } from './gym'
import { hairdresser } from './hairdresser'
import { hotel } from './hotel'
import { kindergarten } from './kindergarten'
import { moving } from './moving'
import { optician } from './optician'
import { parcels } from './parcels'
import { pharmacy } from './pharmacy'
import { phones } from './phones'
import { photoStudio } from './photoStudio'
import { plants } from './plants'
import { restaurant } from './restaurant'
import { school } from './school'
import { software } from './software'
import { theatre } from './theatre'
import { toys } from './toys'
import type { Trade } from './trade'
import { travel } from './travel'
import { vet } from './vet'

/** Questions by which answers may be made better. */
export const open: readonly Trade[] = [
  hotel,
  plants,
  appliances,
  dentist,
  gym,
  travel,
  restaurant,
  broadband,
  garage,
  bank,
  hairdresser,
  phones,
  kindergarten,
  parcels,
  carRental,
  furniture,
  optician,
  pharmacy,
  theatre,
]

/** Questions that only tell how good they are: who tunes anything by them has no measure left. */
export const keptBack: readonly Trade[] = [school, software, clothes]

/**
 * Trades of which there is no example in `learning/`, and for which nobody has ever looked what is missing: so well answers a
 * company that is unlike all others.
 */
export const unlikeAll: readonly Trade[] = [electricity, moving, photoStudio, toys, vet]
