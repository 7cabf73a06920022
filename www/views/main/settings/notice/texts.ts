/*
 * Gives the texts that stand for a notice's time, its publisher and its receivers. Agents are
 * looked up in the configuration at the moment of the call, so the same record can read
 * differently once that list has changed.
 */
import { publisher, type NoticeRecord } from '@/contract/notices'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_notice_MultiLang } from '@/www/i18n/main/settings/notice/notice'
import { findById } from '@/www/common/ids'
import { format } from '@/www/common/util/date'
import { JSConfig } from '@/www/shared/config/config'
import { findOperator } from '@/www/shared/config/lookups'

const { getLngStr } = Settings_notice_MultiLang

const nameOf = (id: number | string) => findById(JSConfig.OperatorList, id)?.operatorname

export const timeOf = (time: number): string => format(time, 'YYYY-MM-DD hh:mm')

export function publisherOf({ status, senderid }: NoticeRecord): string {
  // Converted first, so that '2' and 2 pick the same case; a number without a case gives an empty
  // text.
  switch (Number(status)) {
    case publisher.agent:
      return findOperator(senderid)?.operatorname ?? '--'
    case publisher.platform:
      return getLngStr('notice_20')
    case publisher.system:
      return Main_MultiLang.getLngStr('sysname')
    default:
      return ''
  }
}

/** The names of the receivers; those who have left are left out. */
export function receiversOf({ receiverids }: NoticeRecord): string {
  // Has to come before the split: ''.split(',') yields one empty id, not an empty list.
  if (!receiverids) return getLngStr('alloperator')
  return receiverids
    .split(',')
    .flatMap((id) => nameOf(id) ?? [])
    .join(Main_MultiLang.getLngStr('brace'))
}
