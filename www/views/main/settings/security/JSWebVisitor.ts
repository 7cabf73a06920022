import { publish } from '@/www/common/requests/api'

/** The page that shows what web visitors may do, as the host calls it by name. */
export const JSWebVisitor = publish('JSWebVisitor', { eventBind: (): void => {} })
