import { TextIndex } from '../meaning/textIndex'
import { anyOf, anyWord, pattern } from './wording'

/** In what ways people ask for a person whom no pattern knows, and what sounds like it. */
const wishes = [
  '能不能找个活人跟我说话',
  '我不要跟机器人说话',
  '请人工回答',
  '给我转个人',
  '我想和真人聊',
  '让你们的人来跟我说',
  '机器人没用，换人来',
  '可以让真人回复我吗',
  '别再用机器人敷衍我了',
  'is there a human here',
  'i don’t want a bot',
  'can a real person help me',
  'let me talk to somebody',
  'stop with the robot, get me a person',
  'i hate talking to bots',
]
const others = [
  '不用转人工',
  '人工几点上班',
  '晚上几点还有人接电话',
  '约好的人没来',
  '真人照片吗',
  '人工费多少钱',
  '机器人多少钱',
  '一个人可以参加吗',
  '几个人',
  '有人在家吗',
  '找人来安装',
  '老人可以吗',
  '转让给别人',
  'i don’t want to talk to a person',
  'can a person of 80 join',
  'how much per person',
  'do you sell robots',
  'is it safe for humans',
  'is anyone there at night',
  'can somebody else pick it up',
  'does someone need to be at home',
  'is anybody allowed to use it',
]

/** Without one of these no wish is for a person, however much it sounds like that. */
const named = pattern(anyOf`
  人|机[器械]
  ${anyWord`(?:ro)?bots?|humans?|persons?|people|some(?:one|body)|any(?:one|body)|ai|machines?|automated`}
`)

/** So near it must come: people are spoken of in many a question. */
const LEAST = 0.8

let index: TextIndex<string[]> | undefined

/** How surely somebody wants a person by what they mean: from 0 to 1, which are the very words. */
export function meansPerson(said: string): number {
  if (!named.test(said)) return 0
  const kept = (index ??= new TextIndex([wishes, others], { asked: (sentences) => sentences }))
  const [nearest] = kept.search(said, 1)
  return nearest?.entry === wishes && nearest.score >= LEAST ? nearest.score : 0
}
