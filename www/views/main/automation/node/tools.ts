/*
 * Describes the three channels whose marketing cards can be sent, and reads a chosen card back
 * from a message's content. Each channel brings its codes, its texts, its tabs and the function
 * that searches its cards. The tabs and the stored content are linked by number: the `kind` kept
 * in the content is the place of a tab in its channel's list.
 */
import { sentContent } from '@/contract/flows/automations'
import { accessway } from '@/contract/enums'
import type { KeptTool } from '@/contract/marketing'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { findTools, toolCard, type ToolCard } from '@/www/shared/marketingCards/tools'

export interface ToolChannel {
  /** `contenttype` of its messages. */
  code: number
  /** The channel's code. */
  channel: number
  name: string
  /** On the filter by account. */
  account: string
  /**
   * `id` is the tab's place as text, counted from '0'; `search` is present on one tab only.
   */
  tabs: { id: string; text: string; search?: string }[]
  find: (typeof findTools)[keyof typeof findTools]
}

/** The channels whose marketing cards a message can be. */
export function toolChannels(): ToolChannel[] {
  const { getLngStr } = Automation_MultiLang
  // The order of the texts matters, because `chosenTool` turns a stored kind into a tab id: kind 1
  // stands for the second text. Moving a text would put stored cards under another tab.
  const tabsOf = (...texts: string[]) => texts.map((text, kind) => ({ id: String(kind), text }))
  // The first tab is split off so that it alone can be given a `search` text below.
  const [notes, ...others] = tabsOf(
    getLngStr('node_message_34'),
    getLngStr('node_message_35'),
    getLngStr('node_message_36'),
    getLngStr('node_message_37'),
    getLngStr('node_message_38'),
  )
  return [
    {
      code: sentContent.xiaohongshuCard,
      channel: accessway.xiaohongshu,
      name: getLngStr('node_message_27'),
      account: getLngStr('node_message_60'),
      tabs: [{ ...notes!, search: getLngStr('node_message_63') }, ...others],
      find: findTools[accessway.xiaohongshu],
    },
    {
      code: sentContent.douyinCard,
      channel: accessway.douyin,
      name: getLngStr('node_message_28'),
      account: getLngStr('node_message_61'),
      tabs: tabsOf(getLngStr('node_message_36'), getLngStr('node_message_56')),
      find: findTools[accessway.douyin],
    },
    {
      code: sentContent.kuaishouCard,
      channel: accessway.kuaishou,
      name: getLngStr('node_message_29'),
      account: getLngStr('node_message_62'),
      tabs: tabsOf(
        getLngStr('node_message_36'),
        getLngStr('node_message_57'),
        getLngStr('node_message_58'),
        getLngStr('node_message_59'),
      ),
      find: findTools[accessway.kuaishou],
    },
  ]
}

/** The card that a message holds, with the tab on which it stands. */
export function chosenTool(
  { channel }: ToolChannel,
  content: string,
): (ToolCard & { tab: string }) | undefined {
  // Empty content is not parsed, and neither is content for which `toolCard` finds no card; both
  // give undefined. Otherwise a stored kind of 2 becomes tab '2'.
  const card = content ? toolCard(channel, content) : undefined
  return card && { ...card, tab: String((JSON.parse(content) as KeptTool).kind) }
}
