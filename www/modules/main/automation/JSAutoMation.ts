import type { PushedTo } from '@/contract/pushes'
import { publish } from '@/www/modules/common/requests/api'
import { listChanged } from '@/www/shared/settings/changedLists'

/** The automations as the service calls them by name. */
export const JSAutoMation = publish('JSAutoMation', { listChanged }) satisfies PushedTo<'JSAutoMation'>
