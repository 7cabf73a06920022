/*
 * Declares the requests behind the administration of notices: one page of the list, adding, and
 * deleting one or several, under the right `k57`. The list answers with data, the changes with a
 * code alone.
 */
import { bareCode, codeThenData } from '../answers'
import { newNotice, noticeQuery, oneNotice, severalNotices, type NoticePageData } from '../notices'
import { sent } from '../operation'
import { jsonText } from '../schemas'

/**
 * `notifyBatchDel` takes `severalNotices` without the `jsonText` its neighbours use, so callers
 * cannot prepare its argument in the same way. Since a change returns no record, the page has to
 * ask for the list again to see what was stored.
 */
export const hostNotify = {
  notifyListByPage: sent({
    callback: 'last',
    takes: [jsonText(noticeQuery)],
    answers: codeThenData<NoticePageData>(),
    right: 'k57',
  }),
  notifyAdd: sent({
    callback: 'JSNotice.notifyAddCallback',
    takes: [jsonText(newNotice)],
    answers: bareCode(),
    right: 'k57',
  }),
  notifyDel: sent({
    callback: 'JSNotice.notifyDelCallback',
    takes: [jsonText(oneNotice)],
    answers: bareCode(),
    right: 'k57',
  }),
  notifyBatchDel: sent({
    callback: 'JSNotice.notifyBatchDelCallback',
    takes: [severalNotices],
    answers: bareCode(),
    right: 'k57',
  }),
}
