import { visitorText } from '../languages/visitorTexts'
import { languageOf } from './smallTalk'
import { plain, sameText } from './tokens'
import { anyOf, whole } from './wording'

/** Without blanks and marks. */
const chinese = whole(
  `(?:[你您]好|请问|那)*${anyOf`
  [你您]?(?:们|到底)?是(?:不是)?(?:一?个)?(?:机器人?|ai|人工智能|真人|活人|人工|人)(?:客服)?(?:[吗么嘛吧]|还是.{1,6})
  [你您]是(?:谁|什么人|哪位)|[你您](?:叫|的?名字[是叫]?)(?:什么|啥)(?:名字?)?
  (?:该|应该)?怎么称呼[你您]|[你您]怎么称呼|[你您]贵姓
`}[啊呀呢]?`,
)

const talkingTo = 'am i (?:talking|speaking|chatting) (?:to|with)'
const english = whole(
  `(?:(?:hi|hello|hey|so)[ ,!.]+)?${anyOf`
  (?:are you|is this|${talkingTo}) (?:really )?(?:an? )?(?:real )?${anyOf`
    human(?: being)?|person|(?:chat|ro)?bot|ai|machine|real
  `}(?: or .+)?
  what(?:['’]?s| is) your name|who (?:are you|${talkingTo})
`}[ ?!.]*`,
)

/** Whether somebody asks with whom they speak, and whether that is a person. */
export const asksWhoAnswers = (asked: string): boolean =>
  chinese.test(sameText(asked)) || english.test(plain(asked).trim())

/** The honest answer to that. */
export const introduction = (name: string, asked: string, lng?: string): string =>
  visitorText('talk_robot', languageOf(asked, lng)).replace('{0}', () => name)
