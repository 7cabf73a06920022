import { accounts } from './accounts'
import type { Area } from './area'
import { blacklist } from './blacklist'
import { chat } from './chat'
import { customers } from './customers'
import { directory } from './directory'
import { facts } from './facts'
import { notices } from './notices'
import { settings } from './settings'
import { site } from './site'
import { visitor } from './visitor'

/** Every subject of the service. A new one joins here, its tables in `tables.ts`. */
export const areas: readonly Area[] = [
  accounts,
  settings,
  directory,
  notices,
  facts,
  chat,
  customers,
  blacklist,
  visitor,
  site,
]
