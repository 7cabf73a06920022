/*
 * Sets up the automatic replies of a LINE account: the words of the screen, the kinds of content
 * that a reply can hold, and the requests that store the rules. `lineOffers` gives each kind its
 * way of choosing a file, pictures and videos from the account's library and audio by upload. What
 * is chosen becomes a `Material`, and the `files` part of `lineReplies` cuts that down to what is
 * kept for its kind. A new kind with files therefore needs an entry in both places.
 */
import { mediaType, type MediaType } from '@/contract/materials'
import { Line_MultiLang } from '@/www/i18n/main/channels/line'
import { TelegramBot_MultiLang } from '@/www/i18n/main/channels/telegrambot'
import { api } from '@/www/common/requests/api'
import { keywordReplies } from '@/www/shared/autoReplies/keywordRules'
import { missingTexts, newsTexts, ruleWords } from '@/www/shared/autoReplies/keywordTexts'
import { MOST_CONTENTS, MOST_KEYWORDS } from '@/www/shared/autoReplies/drafts'
import type { RuleWords } from '@/www/shared/autoReplies/words'
import { mediaChooser } from '@/www/shared/materials/chooseMedia'
import type { Material, OfferedKind } from '@/www/shared/replyContents/contents'
import { uploadOne } from '@/www/shared/uploads/uploadOne'

const { getLngStr } = TelegramBot_MultiLang

/**
 * The two texts with limits come after the spread so that they replace the shared ones; their
 * numbers come from the same constants that the drafts use.
 */
export const lineWords = (): RuleWords => ({
  ...ruleWords(),
  fullKeywords: getLngStr('autoreply_28', MOST_KEYWORDS),
  fullContents: getLngStr('autoreply_31', MOST_CONTENTS),
})

/** Lets the agent choose from the library of the account. */
function fromLibrary(appid: string, type: MediaType) {
  // The chooser is made once for each offer and used again every time the agent opens it.
  const choose = mediaChooser(appid, type, { size: 10 })
  return async (): Promise<Material | undefined> => {
    const chosen = await choose()
    // Choosing nothing passes undefined on, so the reply gets no empty material. The library's
    // `title` becomes the material's `name`.
    return chosen && { url: chosen.url, name: chosen.title, thumburl: chosen.thumburl }
  }
}

async function uploadVoice(): Promise<Material | undefined> {
  // The upload always ends in an object: when the host gives none, a failed answer stands in for
  // it, which lets `uploadOne` treat both cases alike.
  const file = await uploadOne('voice', {
    options: { istmp: 0, playlength: 0 },
    // Who chooses no file is told, too.
    upload: async (options) =>
      (await api.invoke('hostMain', 'uploadVoiceAsync', options)) ?? { success: false, error_code: 1003 },
    failed: getLngStr('autoreply_42'),
  })
  // A recording whose length isn't told is kept with a length of 0, so `len` is always a number.
  // The name is the one for display.
  return file && { url: file.url, len: file.playlength ?? 0, name: file.displayname }
}

/** What replies can be made of. */
export function lineOffers(appid: string): OfferedKind[] {
  // Shared by the three kinds that choose a file; text is typed, so it has neither `pick` nor
  // `choose`.
  const again = getLngStr('autoreply_33')
  // Used for text and audio, while picture and video have texts of their own from the LINE words.
  const missing = getLngStr('autoreply_30')
  return [
    {
      kind: 'text',
      name: getLngStr('autoreply_12'),
      missing,
      plain: true,
      placeholder: getLngStr('autoreply_32'),
    },
    {
      kind: 'picture',
      name: getLngStr('autoreply_13'),
      missing: Line_MultiLang.getLngStr('picture_missing'),
      pick: getLngStr('autoreply_34'),
      again,
      choose: fromLibrary(appid, mediaType.picture),
    },
    {
      kind: 'audio',
      name: getLngStr('autoreply_14'),
      missing,
      pick: getLngStr('autoreply_36'),
      again,
      choose: uploadVoice,
    },
    {
      kind: 'video',
      name: getLngStr('autoreply_15'),
      missing: Line_MultiLang.getLngStr('video_missing'),
      pick: getLngStr('autoreply_38'),
      again,
      choose: fromLibrary(appid, mediaType.video),
    },
  ]
}

/** What a LINE account answers by itself. */
export const lineReplies = (appid: string, offers: readonly OfferedKind[]) =>
  keywordReplies({
    appid,
    requests: {
      // The account has to be added to the query here; the other three requests send the rule just
      // as they are given it.
      find: (page, size) => api.invoke('hostLine', 'post getautolist', { page, size, appid }),
      add: (rule) => api.invoke('hostLine', 'post addauto', rule),
      change: (rule) => api.invoke('hostLine', 'post updateauto', rule),
      remove: (rule) => api.invoke('hostLine', 'post delauto', rule),
    },
    offers,
    files: {
      // The thumbnail is dropped for pictures and kept for videos.
      picture: ({ url, name }) => ({ url, name }),
      // Keeps `len`, which `uploadVoice` has filled in, so a recording keeps its length in the
      // rule.
      audio: ({ url, len, name }) => ({ url, len, name }),
      video: ({ url, name, thumburl }) => ({ url, name, thumburl }),
    },
    missing: missingTexts(),
    news: newsTexts(),
  })
