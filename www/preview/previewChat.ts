import { inject, provide, ref, type Ref } from 'vue'
import { agentTint } from '@/contract/agentTint'
import { visitorStatus } from '@/contract/enums'
import type {
  ShownAgent,
  ShownBody,
  ShownBubble,
  ShownMessage,
  VisitorFeatures,
} from '@/contract/visitorLink'
import { Main_MultiLang } from '@/www/i18n/main'
import { Visitor_MultiLang } from '@/www/i18n/visitor'
import { textToMarkup } from '@/www/common/markup/textToMarkup'
import { getCurrentOperatorInfo } from '@/www/shared/config/lookups'
import { chatKey } from '@/www/visitor/chatKey'
import { VisitorChat } from '@/www/visitor/visitorChat'

/** A message of a preview: plain text as it was typed, or the content of any message. */
export type PreviewMessage = { from: 'company' | 'visitor'; buttons?: ShownBubble['buttons'] } & (
  { text: string } | { body: ShownBody }
)

const features: VisitorFeatures = {
  maxlength: 200,
  maxsize: 0,
  files: true,
  notices: false,
  dictation: false,
  branding: false,
  preview: false,
  rating: { tip: '', tags: [[], []], tagNeeded: false, remarkNeeded: false },
}

/** A conversation with the agent who looks at it. It has no line to the service, so that nothing goes out. */
function newPreviewChat(): VisitorChat {
  const chat = new VisitorChat(() => {
    throw new Error('A preview opens no line')
  }, 'preview ')
  const { operatorname = '', friendlyname, avatar = '' } = getCurrentOperatorInfo() ?? {}
  Object.assign(chat.view, {
    connection: 'open',
    state: {
      status: visitorStatus.chat,
      online: true,
      mayRate: true,
      agent: { name: friendlyname || operatorname, avatar, tint: agentTint(operatorname) },
    },
    features,
  })
  return chat
}

/** What the parts of the visitors' page need around them; `ready` turns true with their texts. */
export function usePreviewChat(): { chat: VisitorChat; ready: Ref<boolean> } {
  const chat = inject(chatKey, undefined) ?? newPreviewChat()
  provide(chatKey, chat)
  const { lng } = Main_MultiLang
  const ready = ref(Visitor_MultiLang.lng === lng)
  if (!ready.value) void Visitor_MultiLang.load(lng).then(() => (ready.value = true))
  return { chat, ready }
}

export function shownMessage(
  message: PreviewMessage,
  place: number,
  { name, avatar, tint }: ShownAgent,
): ShownMessage & ShownBubble {
  const { from, buttons } = message
  const body: ShownBody =
    'body' in message
      ? message.body
      : // What the company writes may hold markup; a typed text is none.
        { form: 'txt', content: { content: from === 'company' ? textToMarkup(message.text) : message.text } }
  return { id: place, clientmsgid: '', time: Date.now(), side: from, name, avatar, tint, buttons, ...body }
}
