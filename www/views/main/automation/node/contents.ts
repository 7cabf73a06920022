/*
 * Builds the menu of what a message can carry, pairing each stored code with a field component,
 * its texts and the functions that read the message's content string. Text uses that string as it
 * is, pictures, files and videos read it through `fileIn`, and marketing cards through
 * `chosenTool`. The list is made anew on each call, so its texts are looked up then; `kindOf`
 * later finds the entry that belongs to a stored message.
 */
import { sentContent, type SentMessage } from '@/contract/flows/automations'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import MessageFile from './message/MessageFile.vue'
import MessageText from './message/MessageText.vue'
import MessageTool from './message/MessageTool.vue'
import { fileIn, type ContentKind } from './contentKind'
import { chosenTool, toolChannels, type ToolChannel } from './tools'

/**
 * Spread first into the picture, file and video entries, so that their own keys win; the picture
 * entry replaces `shown` in this way.
 */
const file = {
  field: MessageFile,
  isThere: (content: string) => !!fileIn(content),
  takesButtons: true,
  shown: (content: string) => ({ text: fileIn(content)?.name }),
}

/**
 * A card titled T on a tab called A gives 「A」T. A tab that isn't found leaves the brackets empty,
 * and without a card the result is undefined.
 */
function titleOf(tool: ToolChannel, content: string): string | undefined {
  const card = chosenTool(tool, content)
  return card && `「${tool.tabs.find(({ id }) => id === card.tab)?.text ?? ''}」${card.title}`
}

/** In the order of their menu. */
export function contentKinds(): ContentKind[] {
  const { getLngStr } = Automation_MultiLang
  const common = DialogueFlow_MultiLang.getLngStr
  return [
    {
      code: sentContent.text,
      name: common('content_text'),
      isOffered: true,
      field: MessageText,
      missing: common('text_missing'),
      // Only the empty string counts as missing; a single space passes.
      isThere: (content) => content !== '',
      takesButtons: true,
      shown: (markup) => ({ markup }),
    },
    {
      ...file,
      code: sentContent.picture,
      name: common('content_picture'),
      isOffered: true,
      choose: common('picture_upload'),
      missing: common('picture_missing'),
      // `||` lets an empty thumbnail address fall back to the url, which `??` would not.
      shown: (content) => ({ picture: fileIn(content)?.thumburl || fileIn(content)?.url }),
    },
    {
      ...file,
      code: sentContent.file,
      name: getLngStr('node_trigger_19'),
      isOffered: false,
      choose: getLngStr('node_message_21'),
      missing: getLngStr('node_message_22'),
    },
    {
      ...file,
      code: sentContent.video,
      name: getLngStr('node_trigger_18'),
      isOffered: false,
      choose: getLngStr('node_message_19'),
      missing: getLngStr('node_message_20'),
    },
    ...toolChannels().map((tool) => ({
      code: tool.code,
      name: tool.name,
      isOffered: true,
      field: MessageTool,
      missing: getLngStr('node_message_33'),
      isThere: (content: string) => !!chosenTool(tool, content),
      takesButtons: false,
      shown: (content: string) => ({ text: titleOf(tool, content) }),
    })),
  ]
}

/**
 * The comparison is strict, so a code held as text is made a number first. A code without an entry
 * gives undefined.
 */
export const kindOf = (
  kinds: readonly ContentKind[],
  { contenttype }: SentMessage,
): ContentKind | undefined => kinds.find(({ code }) => code === Number(contenttype))
