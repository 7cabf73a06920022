import { z } from 'zod'
import phrases from './languages/robotphrases/robotphrases_cn.json'
import { numeric, text } from './schemas'

/** Another AI employee has this name. */
export const ROBOT_NAME_TAKEN = 1016

/** An AI employee: it answers visitors before or beside the agents. */
export interface Robot {
  id: number
  name: string
  signature: string
  /** One of `robotFaces` or the address of a picture; empty for the first. */
  avatar: string
  /** 0 in use, 1 switched off. */
  state: 0 | 1
  /** Ids of the knowledge bases that it uses, joined by ",". */
  baserefs: string
  /** Id of the flow that it uses, or empty. */
  flowrefs: string
  /** 0: the system. */
  updateby: number
  updatetime: string
}

export const robotFaces = [1, 2, 3, 4, 5, 6].map((number) => `Web/images/avatars/robot/robot_0${number}.png`)

export const robotForm = z.object({
  name: text(50, 1),
  signature: text(500),
  avatar: text(500),
})

export interface NamedBase {
  id: number
  name: string
  btype: 0 | 1 | 2
}

/** How an AI employee answers from its knowledge, as long as nobody has set it. */
export const usualAnswering = {
  recall: 3,
  score: 0.6,
  faqscore: 0.6,
  faqclarifyenabled: 1,
  faqclarifyscore: 0.4,
  faqclarifycount: 3,
  faqclarifytip: phrases.clarify,
  faqpolishenabled: 1,
  contextrounds: 3,
} as const

/** What holds for its skills where a stored one lacks it. */
export const usualSkills = {
  transfer: {
    enabled: 0,
    emotionexcited: 1,
    requestmanual: 1,
    leftcontact: 1,
    customscenes: '',
    allot: 0,
    targets: '',
    unmatch: 0,
  },
  cluepush: { enabled: 0, fields: [], mode: 0, fallback: 0 },
  autoask: { enabled: 0, delayseconds: 30 },
} as const

export const ofRobot = z.object({ robotid: numeric })
