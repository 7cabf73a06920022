/*
 * Keeps the shared list of AI employees and carries out what is done to them: saving, switching on
 * or off and deleting. `robotList` is filled only by `loadRobots`; the other functions send their
 * change to the service and then load the list again instead of altering it. `saveRobot` and
 * `deleteRobot` give `true` or a refusal that belongs to the name field.
 */
import { shallowReactive } from 'vue'
import { ROBOT_NAME_TAKEN, robotFaces, type NamedBase, type Robot } from '@/contract/robots'
import { Main_MultiLang } from '@/www/i18n/main'
import { Robot_MultiLang } from '@/www/i18n/main/AIRobot/robot'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { JSConfig } from '@/www/shared/config/config'
import {
  failedText,
  showConfirm,
  showDone,
  showFailed,
  showLoadFailed,
  showSuccessTip,
} from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { joining } from '@/www/shared/settings/joining'

const { getLngStr } = Robot_MultiLang

/** AI employees with the knowledge and the flows that they can use. */
export const robotList = shallowReactive({
  robots: [] as Robot[],
  bases: [] as NamedBase[],
  flows: [] as { id: number; name: string }[],
  reserves: [] as number[],
})

const take = newestAnswer()

export const joinedRobots = joining(async () => {
  // Stays true when `take` doesn't run the callback, so only an answer that was handled and failed
  // counts as a failure.
  let isLoaded = true
  await take(api.invoke('hostRobotFlow', 'get base/list'), ({ error_code, data }) => {
    isLoaded = error_code === 0
    if (!isLoaded) return showLoadFailed()
    const { list: robots, kbs: bases, flows, reserves } = data
    // The lists are replaced whole, because a shallow object doesn't notice changes inside them.
    Object.assign(robotList, { robots, bases, flows, reserves })
  })
  return isLoaded
})
export const loadRobots = joinedRobots.read

/** Where the picture of an AI employee is: its own, or one of the drawn faces. */
export const faceOf = (avatar: string): string =>
  /^https?:\/\//.test(avatar) ? avatar : `${JSConfig.FaceURL ?? ''}${avatar || robotFaces[0]}`

export interface RobotDraft {
  /** None for a new one. */
  id?: number
  name: string
  signature: string
  avatar: string
}

export const newRobot = (): RobotDraft => ({ name: '', signature: '', avatar: robotFaces[0]! })

export async function saveRobot({ id, ...typed }: RobotDraft): Promise<true | Refusal> {
  // Trimmed before the check, so a name of mere spaces counts as empty.
  const form = { ...typed, name: typed.name.trim(), signature: typed.signature.trim() }
  if (!form.name) return { field: 'name', error: getLngStr(id ? 'name_empty' : 'name_missing') }
  // The id decides between changing and adding; only a new employee is sent with the language.
  const { error_code } = id
    ? await api.invoke('hostRobotFlow', 'post base/update', { id, ...form })
    : await api.invoke('hostRobotFlow', 'post base/add', { ...form, lng: Robot_MultiLang.lng })
  if (error_code === ROBOT_NAME_TAKEN) return { field: 'name', error: getLngStr('name_taken') }
  if (error_code !== 0) return { field: 'name', text: failedText(Main_MultiLang.getLngStr('save_failed')) }
  if (id) showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
  // Not awaited: the caller gets `true` before the list shows the change.
  void loadRobots()
  return true
}

export function switchRobot({ id, state }: Robot): void {
  showConfirm('', getLngStr(state ? 'enable_question' : 'disable_question'), async () => {
    // State 0 is the one that is on: from 0 it asks about disabling and sends 1, from 1 it asks
    // about enabling and sends 0.
    const changed = { id, state: state ? 0 : 1 } as const
    const { error_code } = await api.invoke('hostRobotFlow', 'post base/enabled', changed)
    if (error_code === 0) showDone()
    else showFailed()
    // Also after a failure, so that the list shows the state that the service really has.
    void loadRobots()
  })
}

/** An AI employee goes only when its name is given, for all that it was taught goes with it. */
export async function deleteRobot({ id, name }: Robot, typed: string): Promise<true | Refusal> {
  const given = typed.trim()
  // Spaces around the typed name are forgiven, but capitals must match. Nothing typed gets a
  // message of its own.
  if (given !== name) return { field: 'name', error: getLngStr(given ? 'delete_wrong' : 'name_missing') }
  const { error_code } = await api.invoke('hostRobotFlow', 'post base/del', { id })
  if (error_code !== 0) return { field: 'name', text: failedText() }
  showDone()
  void loadRobots()
  return true
}
