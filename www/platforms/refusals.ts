/*
 * Turns the error code of an undelivered message into a translated reason, with the channel's
 * reply hours filled in where time ran out.
 */
import { replyHours } from '@/contract/channelRules'
import { enumErrorCode } from '@/contract/enums'
import { Platforms_MultiLang } from '@/www/i18n/platforms'
import { platform } from './platforms'

/** Why the platform didn't take a message of the company. */
export function refusal(form: string, code: number): string {
  const { getLngStr, lookUp } = Platforms_MultiLang
  switch (code) {
    case enumErrorCode.token_error:
      return getLngStr('refused_expired')
    case enumErrorCode.appid_error:
      return getLngStr('refused_banned')
    case enumErrorCode.accessway_error:
      return getLngStr('refused_customer')
    case enumErrorCode.timeout_error:
      return getLngStr('refused_time', replyHours(platform.channel))
    default:
      // Every other code is blamed on the message's form; a form without a rule text of its own
      // gets the general one.
      return getLngStr('refused_form', lookUp(`rule_${form}`) || getLngStr('form_other'))
  }
}
