/*
 * Gives each type of group rule its label as a function, so that the text is looked up when it is
 * needed and not once at loading.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import type { RuleType } from './groupEditor'

export const ruleNames: Record<RuleType, () => string> = {
  0: () => Chat_MultiLang.getLngStr('group_rule_source'),
  1: () => Main_MultiLang.getLngStr('customertag'),
  2: () => Chat_MultiLang.getLngStr('group_rule_agent'),
  3: () => Main_MultiLang.getLngStr('string86'),
  4: () => Chat_MultiLang.getLngStr('group_rule_time'),
}
