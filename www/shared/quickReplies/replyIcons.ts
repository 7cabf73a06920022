/*
 * Picks the icon for a quick reply by its kind.
 */
import { IconAlignLeft, IconFile, IconLink, IconMicrophone, IconPhoto, IconTextSize } from '@tabler/icons-vue'
import type { FastReply } from '@/contract/quickReplies'

/**
 * The position is the `contenttype`, so order matters: 2 is a picture, 5 a voice message.
 */
const icons = [IconAlignLeft, IconTextSize, IconPhoto, IconFile, IconLink, IconMicrophone]

/** The icon of a quick reply's kind. */
export const replyIcon = ({ contenttype }: FastReply) => icons[contenttype] ?? IconAlignLeft
