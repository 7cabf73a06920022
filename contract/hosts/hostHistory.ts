/*
 * Describes searching past conversations, exporting them and reading one in full. An export is a
 * task followed by further calls: `exporthistory` starts it, `exportstatus` asks about it by
 * `tsid`, `getstatus` finds a pending one without that id, and `delstatus` removes it.
 */
import { z } from 'zod'
import { codeAndData, codeAndFields, codeOnly } from '../answers'
import { customerChange, customerTag, type NewerField } from '../customer'
import { historyQuery, type ExportTask, type HistoryListPage, type TrackList } from '../history'
import { called, sent } from '../operation'
import { programLanguage, sessionid, text, visitorid } from '../schemas'

/**
 * Asking about an export and removing it identify the task in the same way.
 */
const task = z.object({ tsid: text(64) })

/**
 * Pages count from 1 and hold 1 to 200 entries, so page 0 or a size of 201 is refused. Search and
 * export share `historyQuery`, so the filters on screen can be exported as they are. The default
 * of `lng` applies only where it is missing; an unknown language is still refused.
 */
export const hostHistory = {
  getsessionlist: sent({
    callback: 'JSHistory.getSessionSuccess',
    takes: [z.object({ search: historyQuery, page: z.int().min(1), size: z.int().min(1).max(200) })],
    answers: codeAndFields<HistoryListPage>(1),
    right: 'k23',
  }),

  exporthistory: sent({
    callback: 'record',
    /** "1" pages to read, "0" a workbook. */
    takes: [
      z.object({
        search: historyQuery,
        export: z.enum(['0', '1']),
        /** Added by the host: the language belongs to the machine. */
        lng: programLanguage.default('cn'),
      }),
    ],
    answers: codeAndFields<ExportTask>(1),
    right: 'k25',
    byHost: true,
  }),
  exportstatus: sent({
    callback: 'record',
    takes: [task],
    answers: codeAndFields<ExportTask>(1),
    right: 'k25',
  }),
  /** The agent's own export, where one is pending. */
  getstatus: sent({
    callback: 'record',
    takes: [z.object({ kind: z.literal(100), subkind: z.literal(100) })],
    answers: codeAndFields<ExportTask>(1),
    right: 'k25',
  }),
  delstatus: sent({ callback: 'record', takes: [task], answers: codeOnly(1), right: 'k25' }),

  loadHistoryTrack: called({
    takes: [visitorid, sessionid],
    answers: codeAndData<TrackList>(),
    right: 'k23',
  }),
  saveCRMInfo: called({ takes: [customerChange], answers: codeOnly<NewerField>(), right: 'k8' }),
  tagCustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
  unTagcustomer: called({ takes: [customerTag], answers: codeOnly(), right: 'k12' }),
}
