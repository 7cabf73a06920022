import type { Area } from '../../area'
import { askingAgain } from './live/again'
import { pushingLead } from './live/leads'
import { judging, rewriting, silence, speaking, writing } from './live/carryOut'
import {
  answering as answeringJob,
  askNoMore,
  forgetting,
  hear,
  hearAgent,
  leave,
  receive,
  understanding,
} from './live/live'
import { receptionSteps } from './live/receiving'
import { receiveAgain, replacingRobot } from './live/replacing'
import { answeringMigrations } from './schema'
import { judgingInTest, silenceInTest, speakingInTest, testOperations, writingInTest } from './testing'
import { tellWhoAnswers } from './whoAnswers'

/**
 * What AI employees say, to visitors and in their tests. `live` hears a visitor, `answer` finds a turn, in the order that `order`
 * tells, and `carryOut` does what that says. A flow's part in it lies in `flow/`, what it knows in `lookup/`,
 * what models and outside agents say in `models/`, and what it does in a conversation in `live/`.
 */
export const answering: Area = {
  migrations: answeringMigrations,
  answers: [testOperations],
  routing: receptionSteps,
  records: {
    resumes: receiveAgain,
    message(office, told) {
      hearAgent(office, told)
      tellWhoAnswers(office, told)
    },
    asked: hear,
    robotLeft: ({ jobs }, { robotid }) => jobs.add(replacingRobot, robotid),
    accepted: receive,
    reachedOut: askNoMore,
    ended: leave,
  },
  jobs: [
    answeringJob,
    understanding,
    forgetting,
    silence,
    speaking,
    writing,
    rewriting,
    judging,
    silenceInTest,
    speakingInTest,
    writingInTest,
    judgingInTest,
    askingAgain,
    pushingLead,
    replacingRobot,
  ],
}
