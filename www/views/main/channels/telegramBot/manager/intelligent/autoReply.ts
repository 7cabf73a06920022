/*
 * Supplies the automatic replies of a Telegram bot: the kinds of content an agent can put into a
 * reply, and the requests by which rules are listed, added, changed and removed. The shared
 * keyword replies do the common work with both. Files are uploaded as soon as they are chosen, so
 * a rule holds only their addresses and a few details.
 */
import type { ReplyRule } from '@/contract/autoReplies'
import { TelegramBot_MultiLang } from '@/www/i18n/main/channels/telegrambot'
import { api } from '@/www/common/requests/api'
import { showErrorTip } from '@/www/shared/prompts'
import { keywordReplies, toRule } from '@/www/shared/autoReplies/keywordRules'
import { missingTexts, newsTexts } from '@/www/shared/autoReplies/keywordTexts'
import type { OfferedKind } from '@/www/shared/replyContents/contents'
import { uploadOne } from '@/www/shared/uploads/uploadOne'

const { getLngStr } = TelegramBot_MultiLang

/** What replies can be made of; files are uploaded. */
export function botOffers(): OfferedKind[] {
  const again = getLngStr('autoreply_33')
  return [
    {
      kind: 'text',
      name: getLngStr('autoreply_12'),
      missing: getLngStr('autoreply_30'),
      plain: true,
      placeholder: getLngStr('autoreply_32'),
    },
    {
      kind: 'picture',
      name: getLngStr('autoreply_13'),
      missing: getLngStr('autoreply_35'),
      pick: getLngStr('autoreply_34'),
      again,
      // When the upload gives no file, `file &&` passes that empty result on, so no half-filled
      // content arises. A picture whose `thumburl` is missing or empty uses its full address
      // instead.
      async choose() {
        const rules = { options: { istmp: 0, thumb: 1 }, failed: getLngStr('autoreply_40') } as const
        const file = await uploadOne('picture', rules)
        return file && { url: file.url, thumburl: file.thumburl || file.url, name: file.displayname }
      },
    },
    {
      kind: 'audio',
      name: getLngStr('autoreply_14'),
      missing: getLngStr('autoreply_37'),
      pick: getLngStr('autoreply_36'),
      again,
      async choose() {
        const rules = { options: { istmp: 0, playlength: 0 }, failed: getLngStr('autoreply_42') } as const
        const file = await uploadOne('voice', rules)
        // The length falls back to 0 when the upload tells none, so `len` is set for every
        // uploaded file.
        return file && { url: file.url, len: file.playlength ?? 0, name: file.displayname }
      },
    },
    {
      kind: 'video',
      name: getLngStr('autoreply_15'),
      missing: getLngStr('autoreply_39'),
      pick: getLngStr('autoreply_38'),
      again,
      async choose() {
        const file = await uploadOne('video', { failed: getLngStr('autoreply_41') })
        // A video can't serve as its own thumbnail as a picture can, so a missing one becomes an
        // empty string.
        return file && { url: file.url, thumburl: file.thumburl ?? '', name: file.displayname }
      },
    },
  ]
}

/** What a Telegram bot answers by itself. */
export const botReplies = (appid: string, offers: readonly OfferedKind[]) => ({
  ...keywordReplies({
    appid,
    requests: {
      find: (curr, size) => api.invoke('hostTelegram', 'post autoreply/page', { curr, size, appid }),
      add: (rule) => api.invoke('hostTelegram', 'post autoreply/add', rule),
      change: (rule) => api.invoke('hostTelegram', 'post autoreply/update', rule),
      remove: (rule) => api.invoke('hostTelegram', 'post autoreply/del', rule),
    },
    offers,
    files: {
      // These pick the fields of each kind that go on, leaving out whatever else the content
      // carries. The fallback for the thumbnail is repeated, so that it also holds for a picture
      // that didn't come from `choose` above.
      picture: ({ url, thumburl, name }) => ({ url, thumburl: thumburl || url, name }),
      audio: ({ url, len, name }) => ({ url, len, name }),
      video: ({ url, thumburl, name }) => ({ url, thumburl, name }),
    },
    missing: missingTexts(),
    news: newsTexts(),
  }),

  // Only the id of the given rule is used; the rest is fetched anew. It stands after the spread,
  // so it takes precedence over any `find` among the shared replies. A failure shows a tip and
  // gives undefined, which callers must handle.
  async find({ id }: ReplyRule): Promise<ReplyRule | undefined> {
    const { error_code, data } = await api.invoke('hostTelegram', 'post autoreply/get', { id })
    if (error_code !== 0) return void showErrorTip(getLngStr('autoreply_24'))
    return toRule(data)
  },
})
