/*
 * Declares the keyword rule requests for LINE and Telegram, keyed by method and path. Both tables
 * share the objects for adding, changing and deleting, so an edit to one of these reaches both
 * channels.
 */
import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import {
  changedKeywordRule,
  namedKeywordRule,
  newKeywordRule,
  type KeywordRule,
  type KeywordRulePage,
} from '../keywordRules'
import { passed } from '../passing'
import { numeric, text } from '../schemas'

const right = 'k46'
const wanted = { appid: text(64, 1), size: numeric.pipe(z.int().min(1).max(100)) }
/**
 * Text is converted before the range is checked: "2" becomes 2, "0" is refused. LINE sends it as
 * `page`, Telegram as `curr`.
 */
const page = numeric.pipe(z.int().min(1))
const answers = errorCodeAndData<KeywordRulePage>()

const add = passed({ takes: [newKeywordRule], right })
const update = passed({ takes: [changedKeywordRule], right })
const remove = passed({ takes: [namedKeywordRule], right })

export const lineKeywordRules = {
  'post getautolist': passed({ takes: [z.object({ ...wanted, page })], answers, right }),
  'post addauto': add,
  'post updateauto': update,
  'post delauto': remove,
}

export const telegramKeywordRules = {
  'post autoreply/page': passed({ takes: [z.object({ ...wanted, curr: page })], answers, right }),
  'post autoreply/get': passed({
    takes: [namedKeywordRule],
    answers: errorCodeAndData<KeywordRule>(),
    right,
  }),
  'post autoreply/add': add,
  'post autoreply/update': update,
  'post autoreply/del': remove,
}
