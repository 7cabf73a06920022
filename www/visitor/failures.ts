/*
 * Turns an error code into a sentence in the page's language; codes without a case of their own
 * get the general one.
 */
import { enumErrorCode } from '@/contract/enums'
import type { VisitorFeatures } from '@/contract/visitorLink'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { convertToFileSize } from '@/www/common/util/text'

/** Why the service didn't take something, in words. */
export function failureText(code: number, features?: VisitorFeatures): string {
  // Called apart from its object, so it can't rely on `this`.
  const text = Visitor_MultiLang.getLngStr
  switch (code) {
    case enumErrorCode.limit_error:
      // Only this text needs `features`; without them the size is worked out from 0.
      return text('failed_size', convertToFileSize(features?.maxsize ?? 0))
    case enumErrorCode.format_error:
      return text('failed_kind')
    case enumErrorCode.block_error:
      return text('failed_blocked')
    case enumErrorCode.ratelimit_error:
      return text('failed_often')
    default:
      return text('failed')
  }
}
