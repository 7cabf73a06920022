import type { PushedTo } from '@/contract/pushes'
import { publish } from '@/www/modules/common/requests/api'
import { listChanged } from '@/www/shared/settings/changedLists'
import { settingsSaved } from '@/www/shared/settings/savedElsewhere'

/** The AI area as the service calls it by name. */
export const JSAIRobot = publish('JSAIRobot', { listChanged, settingsSaved }) satisfies PushedTo<'JSAIRobot'>
