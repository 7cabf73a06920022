import type { PushedTo } from '@/contract/pushes'
import type { Session } from '@/contract/session'
import { api, publish } from '@/www/common/requests/api'
import { buildTrack } from '@/www/shared/messages/track'
import { batchSelect } from './dialogs/batchSelect'
import { collaborate } from './dialogs/collaborate'
import { createWorkOrder } from './dialogs/createWorkOrder'
import { relay } from './dialogs/relay'
import { transfer } from './dialogs/transfer'
import { blackList } from './header/blackList'
import * as hotKeys from './hotKeys'
import { aiAssistant } from './input/aiAssistant'
import { inputSection } from './input/inputSection'
import * as reload from './list/reload'
import * as reminder from './list/reminder'
import * as sessions from './list/sessions'
import { marketingTool } from './marketing/marketingTool'
import * as messageActions from './messages/actions'
import { onTranslated, setTranslateStatus, translate } from './messages/translation'
import { loadCustomGroups } from './navigation/customGroups'
import { openChat } from './openChat'
import * as opening from './opening'
import { crmInfo } from './panels/crmInfo'
import { customTabs } from './panels/customTabs'
import { historyRecords } from './panels/historyRecords'
import * as panels from './panels/loading'
import * as quickReply from './panels/quickReply'
import { rightColumn } from './panels/rightColumn'
import * as actions from './sending/actions'
import * as editing from './sending/editing'
import * as quickReplies from './sending/quickReplies'
import * as send from './sending/send'
import * as sendText from './sending/sendText'
import * as target from './sending/target'
import * as uploads from './sending/uploads'
import * as earlier from './stream/earlier'
import * as messages from './stream/messages'
import * as receipts from './stream/receipts'
import * as scrolling from './stream/scrolling'
import { currentMessages, getLastMessage } from './stream/stream'
import * as typing from './stream/typing'
import { syncData } from './syncData'

/*
 * The conversation workbench. State and rules stand in modules beside this file, and the components of the same folder
 * under www/views/main/chat show them; this object only gathers what the host and other screens call by name.
 *
 *   openChat.ts        which conversation stands in the middle: `openChat.current`
 *   list/              the conversation list: `findItem(visitorid)`, counts, reminders
 *   input/drafts.ts    what was begun for a visitor and isn't sent: text, tab and banner
 *   navigation/        the strip of lists and the agent's own groups
 *   stream/            the messages shown: `stream` (entries), `currentMessages`, typing, receipts, scrolling
 *   sending/           `currentTarget()` at the click, then `sendMessage(target, …)`: the one way in which messages leave
 *
 * Components that belong to the parts around the conversation. None takes more than is named here; all else they read
 * from the modules above.
 *
 *   messages/SideMessage.vue      :entry (MessageEntry)     the message of a visitor or the company, with its actions
 *   input/InputSection.vue        no props                  the whole reply area; state in input/inputSection.ts
 *   panels/CustomerPanel.vue      no props                  who the visitor is; the parts that other screens show too
 *                                                           stand in www/shared: customers, quickReplies,
 *                                                           pastConversations, companyPages
 *   dialogs/…Dialog.vue           no props                  mounted once by ChatDialogs.vue; each opens by the object of
 *                                                           its name: transfer, relay, batchSelect, collaborate …
 *   dialogs/BatchList.vue         no props                  stands in place of the list while `batchSelect.active`
 *   search/SearchDialog.vue       no props                  finds visitors, messages and quick replies
 */
export const JSChat = publish('JSChat', {
  get current() {
    return openChat.current
  },
  currentMessages,
  getLastMessage,

  /** The host has sent the configuration: everything starts anew. */
  initUI(): void {
    loadCustomGroups()
    if (openChat.selected) opening.selectNone()
    rightColumn.tab = 'reply'
  },

  pageReady: (): void => api.send('hostMain', 'ready', {}),

  /** Hands a request to an area of the service; callers report failures themselves. */
  httpPost: (path: string, data: unknown, route: string) =>
    api.invoke('hostChat', 'post_withauth', { api: path, data, route } as never),

  syncData,
  /** The header follows by itself; an empty record changes nothing. */
  resetSession: (session: Session | null | undefined) => session && sessions.updateSession(session),
  loadSessionsCompleted: sessions.updateSessions,
  ...sessions,
  ...reload,
  ...reminder,
  ...hotKeys,
  ...opening,
  ...panels,
  updateCRMInfo: panels.getCRMInfoCompleted,
  ...earlier,
  ...messages,
  ...typing,
  ...receipts,
  ...scrolling,
  ...messageActions,
  onTranslated,
  setTranslateStatus,
  translate,
  buildTrack,
  ...send,
  ...sendText,
  ...target,
  ...editing,
  ...uploads,
  onUploadFile: uploads.onUploading,
  ...quickReplies,
  ...quickReply,
  ...actions,

  inputSection,
  aiAssistant,
  marketingTool,
  blackList,
  transfer,
  relay,
  batchSelect,
  collaborate,

  crmInfo,
  historyRecords,
  customTabs,

  createWorkOrder,
  getTemplateListCallback: createWorkOrder.getTemplateListCallback,
  addWorkOrderCallback: createWorkOrder.addWorkOrderCallback,
}) satisfies PushedTo<'JSChat'>
