import type { Area } from '../../area'
import { askingAgain } from './again'
import { pushingLead } from './leads'
import { judging, rewriting, silence, speaking, writing } from './carryOut'
import {
  answering as answeringJob,
  askNoMore,
  forgetting,
  hear,
  hearAgent,
  leave,
  takeOver,
  understanding,
  welcome,
} from './live'
import { receptionSteps } from './receiving'
import { receiveAgain, replaceRobot } from './replacing'
import { answeringMigrations } from './schema'
import { judgingInTest, silenceInTest, speakingInTest, testOperations, writingInTest } from './testing'
import { tellWhoAnswers } from './whoAnswers'

/**
 * What AI employees say, to visitors and in their tests. `live` hears a visitor, `answer` finds a turn, in the order that `order`
 * tells, and `carryOut` does what that says. A flow's part in it lies in `flow/`; what words say by themselves in `words/`, and by
 * what they mean in `meaning/`.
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
    robotLeft: replaceRobot,
    accepted(office, accepted) {
      welcome(office, accepted)
      takeOver(office, accepted)
    },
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
  ],
}
