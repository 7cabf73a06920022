/*
 * Describes the columns that document and table lists share; as a function, it looks up the titles
 * at each call and hands out fresh objects that a caller may change.
 */
import { Knowledge_MultiLang } from '@/www/i18n/main/AIRobot/knowledge'

const { getLngStr } = Knowledge_MultiLang

/** The columns of a list of documents or tables. */
export const fileColumns = () => [
  { field: 'displayname', title: getLngStr('file_name'), width: 300, grows: true },
  { field: 'filesize', title: getLngStr('size'), width: 90 },
  { field: 'status', title: getLngStr('learn_state'), width: 126 },
  { field: 'state', title: getLngStr('in_use_column'), width: 110 },
  { field: 'uploadtime', title: getLngStr('uploaded_at'), width: 168 },
  { field: 'actions', title: getLngStr('actions'), fixed: 'end' as const },
]
