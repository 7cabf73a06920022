import { appliances } from './appliances'
import { bank } from './bank'
import { broadband } from './broadband'
import { carRental } from './carRental'
import { clothes } from './clothes'
import { dentist } from './dentist'
import { furniture } from './furniture'
import { garage } from './garage'
import { gym } from './gym'
import { hairdresser } from './hairdresser'
import { hotel } from './hotel'
import { kindergarten } from './kindergarten'
import { optician } from './optician'
import { parcels } from './parcels'
import { pharmacy } from './pharmacy'
import { phones } from './phones'
import { plants } from './plants'
import { restaurant } from './restaurant'
import { school } from './school'
import { software } from './software'
import { theatre } from './theatre'
import type { Trade } from './trade'
import { travel } from './travel'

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
