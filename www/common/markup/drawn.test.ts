/*
 * Searches the source of the `.vue` and `.ts` files below `pages`, tests aside, for ways of
 * drawing raw markup, and compares the paths it finds with `allowed`. It fails when an unlisted
 * file starts to draw, and also when a listed one stops or moves, so the list stays exact.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import { expect, it } from 'vitest'

const pages = join(import.meta.dirname, '../..')
/**
 * Matches plain text, so a mention in a comment counts too. A `g` flag would carry `lastIndex`
 * from one file to the next and miss some.
 */
const draws = /\bv-html\b|\binnerHTML\b|\binsertAdjacentHTML\b|\bcreateContextualFragment\b/

/** What these draw was made by this folder, or had its tags taken out. */
const allowed = [
  'common/util/caret.ts',
  'shared/display/LastMessage.vue',
  'shared/flow/nodes/NodeText.vue',
  'shared/messages/EventLine.vue',
  'shared/messages/OtherLanguage.vue',
  'shared/messages/RowsContent.vue',
  'shared/messages/TextContent.vue',
  'shared/quickReplies/QuickReplyContent.vue',
  'shared/replyContents/ContentText.vue',
  'views/main/AIRobot/robot/TestBubble.vue',
  'views/main/frame/PromptLayers.vue',
  'views/main/notice/NoticeDetail.vue',
  'views/main/personalSet/ChannelTexts.vue',
  'views/main/settings/generalSettings/quickReply/ReplyContent.vue',
  'views/main/settings/notice/notice/NoticeDetails.vue',
  'views/main/workorder/detail/CreationCard.vue',
  'visitor/MessageBody.vue',
]

it('lets markup into pages at known places alone', () => {
  const drawing = readdirSync(pages, { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.(vue|ts)$/.test(path) && !path.endsWith('.test.ts'))
    .filter((path) => draws.test(readFileSync(join(pages, path), 'utf8')))
  // Order counts here: a new entry goes in at its sorted place, capitals before small letters.
  expect(
    drawing.map((path) => path.replaceAll(sep, '/')).sort(),
    'Uncleaned markup runs what strangers wrote. A file that draws some after `cleanMarkup` goes into the list of this test',
  ).toEqual(allowed)
})
