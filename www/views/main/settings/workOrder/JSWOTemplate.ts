import { publish } from '@/www/common/requests/api'
import { fieldTypes } from './fieldTypes'
import { getFieldListCallback } from './offeredFields'
import { systemFormFields } from './templateFields'
import * as templateList from './templateList'

/**
 * The page that keeps templates, as the host calls it by name. `templateDraft.ts` holds one while it is put together,
 * `offeredFields.ts` what its form can hold.
 */
export const JSWOTemplate = publish('JSWOTemplate', {
  get Type() {
    return fieldTypes()
  },
  get fieldList() {
    return systemFormFields()
  },
  getFieldListCallback,
  getTemplateListCallback: templateList.getTemplateListCallback,
  addTemplateCallback: templateList.addTemplateCallback,
  updateTemplateCallback: templateList.updateTemplateCallback,
  deleteTemplateCallback: templateList.deleteTemplateCallback,
  updateTemplateBySeqCallback: templateList.updateTemplateBySeqCallback,
})
