import type { WhatsAppSender } from '@/contract/whatsApp'

/** What a screen calls the choice of a number. */
export interface SenderTexts {
  choose: string
  title: string
  search: string
  /** Told when the chooser is confirmed without a choice. */
  missing: string
}

export const senderName = ({ appid, appname }: WhatsAppSender): string => `${appname} +${appid}`
