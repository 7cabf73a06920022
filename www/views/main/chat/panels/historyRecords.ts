import { pastConversations } from '@/www/shared/pastConversations/pastConversations'

/** The past conversations of the open conversation's visitor. */
export const historyRecords = pastConversations('JSChat.historyRecords')
