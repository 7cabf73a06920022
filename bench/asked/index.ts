import { appliances } from './appliances'
import { bank } from './bank'
import { broadband } from './broadband'
import { clothes } from './clothes'
import { dentist } from './dentist'
import { garage } from './garage'
import { gym } from './gym'
import { hairdresser } from './hairdresser'
import { hotel } from './hotel'
import { kindergarten } from './kindergarten'
import { parcels } from './parcels'
import { phones } from './phones'
import { plants } from './plants'
import { restaurant } from './restaurant'
import { school } from './school'
import { software } from './software'
import { travel } from './travel'
import type { Trade } from './trade'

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
]

/** Questions that only tell how good they are: who tunes anything by them has no measure left. */
export const keptBack: readonly Trade[] = [school, software, clothes]
