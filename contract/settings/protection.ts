import { flag, list, record, text } from './forms'
import { setting, withRight } from './setting'

/** Addresses or names with "*" as a wildcard. */
const patterns = () => setting(list(text(500, 1)), [])

/** Whom the service keeps out of conversations by itself. */
export const protection = withRight('k52', {
  anticaptchaenable: setting(flag, 0),
  /** 0 a picture, 1 the company's own questions. */
  anticaptchamode: setting(flag, 0),
  anticaptchaquestions: setting(
    list(record({ question: text(1_000), placeholder: text(1_000), answers: list(text(50, 1), 10) }), 3),
    [],
  ),
  /** Names of countries, provinces and cities. */
  antiblockarea: setting(list(text(100, 1)), []),
  /** Pages that a visitor has been on. */
  antiblockurl: patterns(),
  /** What browsers call themselves. */
  antiblockuseragent: patterns(),
  antiblockchaturlenable: setting(flag, 0),
  /** 0 every chat link, 1 those named in `antiblockchaturl`. */
  antiblockchaturlmode: setting(flag, 0),
  antiblockchaturl: patterns(),
})
