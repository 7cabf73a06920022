import type { Tool } from '@/contract/sharedConfig'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { JSConfig } from './config'

/** Whether the company has what a tool needs; a host that doesn't tell has everything. */
export const hasTool = (tool: Tool): boolean => JSConfig.Tools?.includes(tool) ?? true

/** What a control that rests for want of its tool says; nothing when it can be used. */
export const whyResting = (tool: Tool): string | undefined =>
  hasTool(tool) ? undefined : Chat_MultiLang.getLngStr('tool_missing')
