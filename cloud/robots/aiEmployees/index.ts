/*
 * Manages AI employees: their rows, their settings and the pictures of their faces. Requests that
 * change something run through `changing`, which wraps the change in one `store.write` and then
 * sends every window the new list. Rows are checked by `toRow` before they are saved, and settings
 * are stored per robot under its id. Other areas learn of changes through events, told from within
 * the same write.
 */
import { ROBOT_NAME_TAKEN } from '@/contract/robots'
import { ServiceError } from '@/contract/serviceError'
import { settings, type SystemSettingRecord } from '@/contract/settings'
import { robots as robotSettings } from '@/contract/settings/robots'
import { isWhole, type Setting } from '@/contract/settings/setting'
import { timeText } from '@/contract/text/timeText'
import { answers, type Area } from '../../area'
import { showPictures } from '@/cloud/ground/drawnPictures'
import { fileAt } from '@/cloud/ground/files/fileAt'
import { flowsOf } from '../flows/flows'
import { namedBases } from '../knowledge/bases'
import type { Desk } from '../../office'
import { tellChanged, tellSaved } from '@/cloud/ground/settings/changedLists'
import {
  forgetSetting,
  readableText,
  readSetting,
  storedText,
  storeText,
} from '@/cloud/ground/settings/records'
import { drawnFaces } from './faces'
import { speakIn } from './phrases'
import { listRobots, robotOf, sharedRobots } from './robots'
import { robotMigrations } from './schema'
import { handOverWishes } from './skills'

const flows = flowsOf('robots')

/** Every window knows the robots by name: in conversations, filters and choices. */
const changing = (desk: Desk, change: () => void): void =>
  desk.store.write(() => {
    // The change comes first, because `sharedRobots` reads the list that is sent out. If it
    // throws, no window is told anything.
    change()
    tellChanged(desk, 'robots')
    desk.hub.toEveryone('JSMain.updateJSConfig', sharedRobots(desk))
  })

/**
 * Updates and deletes by id would pass silently over a robot that does not exist; this turns that
 * case into an error.
 */
function demandOne(desk: Desk, id: number) {
  const robot = robotOf(desk, id)
  if (!robot) throw new ServiceError('data_error')
  return robot
}

/**
 * Checks a form and returns the columns to save. `own` is the id of the robot being edited, so
 * that it may keep its name: robot 5 can be saved again under its present name, while robot 6 is
 * refused the same one. The default 0 is for a robot that has no id yet.
 */
function toRow(desk: Desk, form: { name: string; signature: string; avatar: string }, own = 0) {
  const name = form.name.trim()
  if (!name) throw new ServiceError('param_error')
  // Names are compared after trimming, so added spaces do not make a taken name free.
  if (listRobots(desk).some((robot) => robot.name === name && robot.id !== own))
    throw new ServiceError(ROBOT_NAME_TAKEN)
  const { avatar, signature } = form
  // No avatar is allowed; otherwise it must be one of the drawn faces or a file that `fileAt`
  // finds.
  if (avatar && !drawnFaces.has(avatar) && !fileAt(desk, avatar)) throw new ServiceError('param_error')
  return { name, avatar, signature: signature.trim(), ...by(desk) }
}

const by = ({ agent, clock }: Desk) => ({ updateby: agent.id, updatetime: timeText(clock.now()) })

/** What an AI employee answers from; cards and the lists of knowledge bases and flows count it. */
function usedBy({ store }: Desk, robotid: number) {
  const { kbs, fid } = readSetting(store, 'dialog_prepare', robotid)
  // Bases 4 and 9 with flow 12 give '4,9' and '12'; a `fid` of 0 or less means no flow and gives
  // an empty text.
  return { baserefs: kbs.map(({ id }) => id).join(), flowrefs: fid > 0 ? String(fid) : '' }
}

/** AI employees and their settings. */
export const robots: Area = {
  migrations: robotMigrations,
  config: sharedRobots,

  routes(http) {
    showPictures(
      http,
      [...drawnFaces].map(([name, face]) => [`/faces/${name}`, face] as const),
    )
  },

  answers: [
    answers('hostRobotFlow', {
      'get base/list'(desk) {
        const list = listRobots(desk)
        // A robot counts as a reserve when its reception mode is 0, which is read from its
        // settings and not from its row.
        const isReserve = (id: number) => readSetting(desk.store, 'reception_basic', id).reception.mode === 0
        return {
          list,
          kbs: namedBases(desk),
          flows: flows.all(desk).map(({ id, name }) => ({ id, name })),
          reserves: list.map(({ id }) => id).filter(isReserve),
        }
      },

      'post base/add': (desk, { lng = 'cn', ...form }) =>
        changing(desk, () => {
          // It begins to work once somebody has set it up.
          const row = { ...toRow(desk, form), state: 1 as const }
          // The row must come first, since the phrases and wishes set up next are stored under the
          // id it receives.
          const { id } = desk.store.run(desk.store.query.insertInto('robots').values(row))
          speakIn(desk.store, lng, id)
          handOverWishes(desk.store, id)
        }),

      'post base/update': (desk, { id, ...form }) =>
        changing(desk, () => {
          demandOne(desk, id)
          const { query } = desk.store
          desk.store.run(
            query
              .updateTable('robots')
              .set(toRow(desk, form, id))
              .where('id', '=', id),
          )
          desk.events.tell('staffChanged', { id, isRobot: true })
        }),

      'post base/enabled': (desk, { id, state }) =>
        changing(desk, () => {
          demandOne(desk, id)
          const { query } = desk.store
          desk.store.run(
            query
              .updateTable('robots')
              .set({ state, ...by(desk) })
              .where('id', '=', id),
          )
          // State 1 is switched off, the state in which a new robot begins, so the event is told
          // on switching off and not on switching on.
          if (state) desk.events.tell('robotLeft', { robotid: id })
        }),

      'post base/del': (desk, { id }) =>
        changing(desk, () => {
          demandOne(desk, id)
          const { store } = desk
          store.statement('DELETE FROM robots WHERE id = ?').run(id)
          desk.events.tell('robotLeft', { robotid: id })
          // Settings lie apart from the row and would outlive it, so each kind a robot can have is
          // forgotten by name.
          for (const name of Object.keys(robotSettings) as (keyof typeof robotSettings)[])
            forgetSetting(store, name, id)
        }),

      'post param/get'(desk, { robotid, paramnames }) {
        demandOne(desk, robotid)
        // Names without a stored or default text are left out, so the list can be shorter than the
        // names asked for.
        const list = paramnames.flatMap((paramname): SystemSettingRecord[] => {
          const paramvalue = readableText(desk.store, paramname, robotid)
          return paramvalue === undefined ? [] : [{ paramname, paramvalue, lng: 'none' }]
        })
        return { list }
      },

      'post param/set': (desk, { robotid, paramname, paramvalue }) =>
        changing(desk, () => {
          demandOne(desk, robotid)
          if (!isWhole(settings[paramname] as Setting, paramvalue)) throw new ServiceError('param_error')
          // Has to be read before `storeText` replaces it, because the event below carries the
          // former text.
          const before = storedText(desk.store, paramname, robotid)
          storeText(desk.store, { paramname, paramvalue, lng: 'none', op: robotid })
          desk.events.tell('settingSaved', { name: paramname, before, owner: robotid })
          tellSaved(desk, [paramname])
          // Only 'dialog_prepare' names bases and a flow, so only then are the two columns counted
          // anew, from the setting just stored. For other settings this is `false`, and spreading
          // it adds nothing to the row.
          const used = paramname === 'dialog_prepare' && usedBy(desk, robotid)
          const { query } = desk.store
          desk.store.run(
            query
              .updateTable('robots')
              .set({ ...by(desk), ...used })
              .where('id', '=', robotid),
          )
        }),

      'post param/del': (desk, { robotid, paramname }) =>
        changing(desk, () => {
          demandOne(desk, robotid)
          forgetSetting(desk.store, paramname, robotid)
          tellSaved(desk, [paramname])
        }),
    }),
  ],
}
