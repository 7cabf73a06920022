import type { AccountTables } from './accounts/schema'
import type { ChatTables } from './chat/schema'
import type { DirectoryTables } from './directory/schema'
import type { NoticeTables } from './notices/schema'
import type { SettingTables } from './settings/schema'

/** Every table of the service; each area declares its own. */
export interface Tables extends AccountTables, ChatTables, DirectoryTables, NoticeTables, SettingTables {}
