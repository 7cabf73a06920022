import { appliances } from './appliances'
import { clothes } from './clothes'
import { hotel } from './hotel'
import { plants } from './plants'
import { school } from './school'
import { software } from './software'
import type { Trade } from './trade'

/** Questions by which answers may be made better. */
export const open: readonly Trade[] = [hotel, plants, appliances]

/** Questions that only tell how good they are: who tunes anything by them has no measure left. */
export const keptBack: readonly Trade[] = [school, software, clothes]
