import { publish } from '@/www/common/requests/api'
import { getField, getFieldCallBack, updateField } from './fieldList'

/** The page that keeps customer fields, as the host calls it by name. */
export const JSField = publish('JSField', { getField, getFieldCallBack, updateField })
