import { publish } from '@/www/common/requests/api'
import * as fieldList from './fieldList'
import { fieldTypes } from './fieldTypes'

/** The page that keeps work-order fields, as the host calls it by name. */
export const JSWOField = publish('JSWOField', {
  get Type() {
    return fieldTypes()
  },
  getFieldList: fieldList.showFields,
  getFieldListCallback: fieldList.getFieldListCallback,
  addFieldCallback: fieldList.addFieldCallback,
  updateFieldCallback: fieldList.updateFieldCallback,
  updateFieldByStateCallback: fieldList.updateFieldByStateCallback,
})
