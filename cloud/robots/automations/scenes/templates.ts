/*
 * Offers the ready-made scenes that a new automation can begin with and draws the chosen one as
 * JSON text. One ordered table ties each scene to its group and, by its position, to its id, so
 * the list and the drawing have to read the same table. lacksKeyword looks through a finished
 * drawing for a prompt that nobody has replaced yet.
 */
import { nodesIn, triggerRule, type Trigger } from '@/contract/flows/automations'
import type { FlowTemplate } from '@/contract/flows/records'
import type { ProgramLanguage } from '@/contract/programLanguages'
import type { Desk } from '../../../office'
import { drawAutomation } from './draw'
import { ownTag } from './ownTag'
import { templeteConfigData, type SceneKey } from './scenes'
import big5 from './texts/scenes_big5.json'
import cn from './texts/scenes_cn.json'
import en from './texts/scenes_en.json'
import kr from './texts/scenes_kr.json'
import th from './texts/scenes_th.json'
import vi from './texts/scenes_vi.json'

/**
 * Typed after cn: a language that is left out, or that lacks one of the keys of cn, doesn't
 * compile.
 */
const texts: Record<ProgramLanguage, typeof cn> = { big5, cn, en, kr, th, vi }

const FRENCH = '👏 Bonjour et bienvenue ! Comment pouvons-nous vous aider ?'

type Group = 'reply' | 'label' | 'score' | 'end'

/** In the order of the picker, which numbers them. */
const offered: readonly [SceneKey, Group][] = [
  ['enterpriseWelcomeMessageData', 'reply'],
  ['keywordAutomaticReplyData', 'reply'],
  ['customerTimeoutReplyData', 'reply'],
  ['followUpInactiveCustomerData', 'reply'],
  ['customerEndDialogueReplyData', 'reply'],
  ['systemEndDialogueReplyData', 'reply'],
  ['regionCustomerReplyData', 'reply'],
  ['browserLanguageReplyData', 'reply'],
  ['keywordCustomerLabelData', 'label'],
  ['keywordDialogueLabelData', 'label'],
  ['feedbackCustomerLabelData', 'label'],
  ['feedbackDialogueLabelData', 'label'],
  ['systemEndDialogueInviteEvalData', 'score'],
  ['customerEndDialogueInviteEvalData', 'score'],
  ['timeoutAutomaticEndData', 'end'],
]

const grounds: Record<Group, string> = {
  reply: '#E3F2F0',
  label: '#FEF1D3',
  score: '#E0DAF6',
  end: '#DCE5E7',
}

/** What a new automation can begin with, in the language of the window. */
export const listScenes = (lng: ProgramLanguage): FlowTemplate[] =>
  offered.map(([key, group], place) => ({
    id: place + 1,
    group,
    groupname: texts[lng][`group_${group}`],
    name: texts[lng][key],
    icon: `scenes/${key}.svg`,
    describe: texts[lng][`${key}_about`],
    bgcolor: grounds[group],
  }))

const everyName = Object.values(texts).map(({ interested }) => interested)

/** The drawing of a scene, with the company's own tags; empty for one that isn't there. */
export function drawScene(desk: Desk, id: number, lng: ProgramLanguage): string {
  // Ids count from 1: id 1 reads offered[0] and id 15 the last scene. 0 or 16 finds nothing, and
  // the empty array then leaves key undefined instead of throwing.
  const [key] = offered[id - 1] ?? []
  if (!key) return ''
  const words = texts[lng]
  const isChinese = lng === 'cn' || lng === 'big5'
  const scenes = templeteConfigData({
    words,
    welcomes: { zh: isChinese ? words.say_welcome : cn.say_welcome, en: en.say_welcome, fr: FRENCH },
    others: isChinese ? 'zh' : 'en',
    // The word of the window's language comes first, then those of all languages, so it stands in
    // the list twice.
    tagOf: (type) => ownTag(desk, type, [words.interested, ...everyName]),
  })
  return JSON.stringify(drawAutomation(scenes[key](), words))
}

/**
 * In all languages, since a drawing holds the words it was drawn with and lacksKeyword isn't told
 * which language that was. Only a value equal to a prompt counts; one with anything added passes
 * for a keyword.
 */
const prompts = Object.values(texts).map(({ keyword }) => keyword)

/** Whether there still stands the prompt of a scene where a keyword shall be. */
export const lacksKeyword = (flow_data: string): boolean =>
  nodesIn(flow_data).some(({ data }) =>
    (data as { triggers?: readonly Trigger[] } | undefined)?.triggers?.some(
      ({ rule, values }) =>
        rule === triggerRule.keywords && values?.some(({ value }) => prompts.includes(value)),
    ),
  )
