import { pastConversations } from '../../pastConversations'

/** The past conversations of the open conversation's visitor. */
export const historyRecords = pastConversations('JSChat.historyRecords')
