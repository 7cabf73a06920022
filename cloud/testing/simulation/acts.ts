import { agentActs } from './agentActs'
import { comings } from './comings'
import { laterActs } from './laterActs'
import { officeActs } from './officeActs'
import { staffActs } from './staffActs'
import { visitorActs } from './visitorActs'

/** All that can happen. Who adds something that speaks, moves, ends or counts conversations adds it here. */
export const acts = { ...visitorActs, ...agentActs, ...laterActs, ...comings, ...officeActs, ...staffActs }

/** How often each happens; all others once. */
export const often: Partial<Record<string, number>> = {
  ask: 24,
  askForRepair: 4,
  tellAddress: 5,
  leaveNumber: 2,
  thank: 6,
  sendFile: 6,
  press: 4,
  callPerson: 4,
  openPage: 4,
  closePage: 4,
  answer: 20,
  accept: 4,
  takeOver: 4,
  transfer: 6,
  end: 4,
  endAsAsked: 3,
  recall: 3,
  invite: 3,
  unblock: 3,
  answerLeft: 4,
  settleLeft: 3,
  changeStatus: 3,
  changeAll: 3,
  signIn: 6,
  findLine: 8,
  bind: 3,
  changeRule: 3,
  changeAutomation: 4,
  changeRobot: 3,
  switchRobot: 3,
}
