import { ownFields } from '@/contract/settings/customers'
import { Customer_MultiLang } from '@/www/i18n/main/customer'
import { getCustomerFields } from '@/www/shared/config/lookups'
import { columnChoice } from '@/www/shared/lists/columnChoice'
import type { Column } from '@/www/shared/lists/columns'
import { getAccesswayList } from '@/www/shared/presentation'

const FIXED = 'name'

export const columns = columnChoice({
  key: 'crmFields',
  separator: ',',
  fixed: FIXED,
  keepsFixed: false,
  defaults: ['phone', 'accessway', 'label', 'owneroid', 'createtime', 'remark', 'address'],
})

const widths = {
  phone: 130,
  accessway: 180,
  label: 200,
  owneroid: 150,
  createtime: 160,
  remark: 200,
  address: 200,
  weixin: 150,
  qq: 130,
  email: 200,
}

export const nameColumn = (): Column => ({
  field: FIXED,
  title: Customer_MultiLang.getLngStr('name'),
  width: 200,
  fixed: true,
})

/** All columns in their own order; those of the company's own fields bear its names for them. */
export function customerColumns(): Column[] {
  const system = Object.entries(widths).map(([field, width]): Column => ({
    field,
    title: field === 'qq' ? 'QQ' : Customer_MultiLang.lookUp(field),
    width,
    ...(field === 'createtime' && { room: 'keeps' }),
  }))
  const own = ownFields.map((field) => ({ field, title: Customer_MultiLang.lookUp(field), width: 150 }))
  return [...system, ...own]
}

/** What can be shown beside the name: hidden fields can't, nor own ones that the company doesn't have. */
export function offeredColumns(): Column[] {
  const known = new Map(getCustomerFields().map((field) => [field.field, field]))
  return customerColumns().flatMap((column) => {
    const field = known.get(column.field)
    if (field?.display === 0 || (!field && ownFields.includes(column.field))) return []
    return field && ownFields.includes(column.field) ? { ...column, title: field.name } : column
  })
}

/** Channels by their codes, and what stands for customers of no known channel. */
export const channelNames = (): Record<number, string> => ({
  ...Object.fromEntries(getAccesswayList().map(({ accessway, name }) => [accessway, name])),
  0: Customer_MultiLang.getLngStr('sourcetip'),
})
