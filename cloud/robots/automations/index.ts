/*
 * Ties the automations to the rest of the service: what happens in conversations is passed on to
 * the modules that start runs or keep questions, rounds follow silences and clear out what is old,
 * and the hostAutomation calls edit the stored flows. Calls that change something go through
 * changing, so that storing and telling the other windows belong together. Drawings sent by a
 * window pass through withMadeTags before they are stored.
 */
import { isProgramLanguage, type ProgramLanguage } from '@/contract/programLanguages'
import { answers, type Area } from '../../area'
import { showPictures } from '@/cloud/ground/drawnPictures'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { flows } from './inUse'
import { forgetQuestions, hearPressesAlone } from './questions'
import { running } from './running'
import { withMadeTags } from './scenes/ownTag'
import { scenePictures } from './scenes/pictures'
import { drawScene, lacksKeyword, listScenes } from './scenes/templates'
import { automationMigrations } from './schema'
import { ended, forgetOpened, opened, written } from './settingOff'
import { followSilence } from './silences'

const LONGEST_NAME = 200

/**
 * A language that isn't known gets the scenes in "cn" instead of an error.
 */
const known = (lng: string): ProgramLanguage => (isProgramLanguage(lng) ? lng : 'cn')

/** A change that the others who have the list open see. */
const changing = <Result>(desk: Desk, change: () => Result): Result =>
  desk.store.write(() => {
    // The change comes first: if it throws, as for a name that is taken, nobody is told and the
    // caller gets the error.
    const result = change()
    tellChanged(desk, 'automations')
    return result
  })

/** "Greeting 2", or with the first number that is free. */
function nameOfCopy(desk: Desk, name: string): string {
  // Names of automations that are switched off count as well, since flows.all gives both states.
  const taken = new Set(flows.all(desk).map((flow) => flow.name))
  // Needs no upper end, because the names taken are finite and each number gives another name. A
  // copy of "Greeting 2" becomes "Greeting 2 2", as the number in the old name isn't read.
  for (let number = 2; ; number++) {
    const mark = ` ${number}`
    // The name is cut, not the number. Of 200 characters, 198 stay before " 2" and 197 before "
    // 10", so the result keeps within LONGEST_NAME.
    const free = name.slice(0, LONGEST_NAME - mark.length) + mark
    if (!taken.has(free)) return free
  }
}

/** What runs by itself in the company's conversations, as its administrators draw it. */
export const automations: Area = {
  migrations: automationMigrations,
  records: { opened, asked: written, reachedOut: hearPressesAlone, ended },
  rounds: [
    { name: 'silences for automations', every: 1_000, run: followSilence },
    { name: 'openings for automations', every: 3_600_000, run: forgetOpened },
    { name: 'questions of automations', every: 3_600_000, run: forgetQuestions },
  ],
  jobs: [running],

  routes: (http) => showPictures(http, scenePictures),

  answers: [
    answers('hostAutomation', {
      'post getlist': (desk, { state, name }) => ({
        list: flows
          .all(desk)
          .filter((flow) => (!state || flow.state === Number(state)) && flow.name.includes(name.trim()))
          .map((flow) => ({ ...flow, lackskeyword: lacksKeyword(flow.flow_data) })),
      }),
      'post flow/get'(desk, { id }) {
        const { flow_info, updatetime } = flows.one(desk, id)
        return { flow_info, updatetime }
      },
      'post add': (desk, flow) =>
        changing(desk, () => ({ model: { id: flows.add(desk, withMadeTags(desk, flow)) } })),
      'post flow/update': (desk, { id, ...drawn }) =>
        changing(desk, () => flows.redraw(desk, id, withMadeTags(desk, drawn))),
      'post edit/name': (desk, { id, name }) => changing(desk, () => flows.rename(desk, id, name)),
      'post edit/state': (desk, { id, state }) => changing(desk, () => flows.change(desk, id, { state })),

      'post copy': (desk, { id }) =>
        changing(desk, () => {
          // Read within the same write as the copy is added. The drawing goes in as it is stored,
          // with the tags it already has.
          const { name, flow_info, flow_data } = flows.one(desk, id)
          // Two that are alike would both answer the same visitor.
          flows.add(desk, { name: nameOfCopy(desk, name), flow_info, flow_data, state: 1 })
        }),

      'post delete': (desk, { id }) => changing(desk, () => flows.remove(desk, id)),
      'get templet/list': (_desk, { lng }) => JSON.stringify(listScenes(known(lng))),
      'post templet/get': (desk, { id, lng }) => drawScene(desk, id, known(lng)),
    }),
  ],
}
