import type { Column } from '@/www/shared/lists/columns'

/** Who made an entry of the two lists, and when; last what can be done with it. */
export const madeColumns: Column[] = [
  { field: 'crePerson', title: '创建人', width: 110 },
  { field: 'creTime', title: '创建时间', width: 170 },
  { field: 'lastPerson', title: '最后更新人', width: 110 },
  { field: 'lastTime', title: '更新时间', width: 170 },
  { field: 'actions', title: '操作', fixed: 'end' },
]
