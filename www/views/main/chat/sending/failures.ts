/*
 * Chooses the text that tells the agent why a message was refused. The code alone decides, except
 * for a timeout, where the session's channel and heardtime count too.
 */
import { closedAfter, replyHours } from '@/contract/channelRules'
import { enumErrorCode } from '@/contract/enums'
import type { Session } from '@/contract/session'
import { serviceTime } from '@/www/common/util/clock'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'

/** Why the service didn't take a message. */
export function whyNotSent(
  code: number | undefined,
  session: Pick<Session, 'accessway' | 'heardtime'> | null,
): string {
  const { getLngStr } = Chat_MultiLang
  switch (code) {
    case enumErrorCode.timeout_error:
      // The customer may have written since: then it can be sent.
      if (session?.heardtime && !closedAfter(session, serviceTime()))
        return Main_MultiLang.getLngStr('send_failed')
      // Without a session, channel 0 is looked up; where replyHours has no figure, the text names
      // 24 hours.
      return getLngStr('send_late', replyHours(session?.accessway ?? 0) ?? 24)
    case enumErrorCode.format_error:
      return getLngStr('send_form')
    case enumErrorCode.token_error:
      return getLngStr('send_expired')
    case enumErrorCode.appid_error:
      return getLngStr('send_banned')
    case enumErrorCode.accessway_error:
      return getLngStr('send_unreachable')
    case enumErrorCode.block_error:
      return getLngStr('chat_54')
    case enumErrorCode.authorize_error:
      return Main_MultiLang.getLngStr('string133')
    case enumErrorCode.businessconfig_error:
      return getLngStr('send_translate')
    case enumErrorCode.error:
      return getLngStr('send_untranslated')
    case enumErrorCode.operatorid_invalid:
      return getLngStr('send_gone')
    case enumErrorCode.session_status_error:
      return getLngStr('send_over')
    // Besides the service's own answers, takeUp() in the outbox gives this code to messages still
    // unconfirmed after more than ten minutes, so the text has to suit both.
    case enumErrorCode.server_error:
      return getLngStr('send_line')
    case enumErrorCode.businessdb_error:
      return getLngStr('send_disk')
    // Also reached without a code, since refuse() may store a message with none.
    default:
      return Main_MultiLang.getLngStr('send_failed')
  }
}
