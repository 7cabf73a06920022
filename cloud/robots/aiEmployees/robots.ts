import { robotFaces, type Robot } from '@/contract/robots'
import type { ShownAgent } from '@/contract/visitorLink'
import type { Office } from '../../office'

type Reading = Pick<Office, 'store'>

export const listRobots = ({ store }: Reading): Robot[] =>
  store.all(store.query.selectFrom('robots').selectAll().orderBy('id'))

export const robotOf = ({ store }: Reading, id: number): Robot | undefined =>
  store.first(store.query.selectFrom('robots').selectAll().where('id', '=', id))

/** The address of a robot's picture: its own, or a face of the program. */
export const faceOf = ({ address }: Pick<Office, 'address'>, avatar: string): string =>
  /^https?:\/\//.test(avatar) ? avatar : `${address}faces/${avatar || robotFaces[0]}`

const FORMER = 'SELECT id, name, avatar FROM former_robots'

/** One that was deleted: what it said stays under its name. */
export const formerRobot = ({ store }: Reading, id: number): Pick<Robot, 'name' | 'avatar'> | undefined =>
  store.statement(`${FORMER} WHERE id = ?`).get(id) as Robot | undefined

/** As visitors know it. */
export function shownRobot(office: Pick<Office, 'store' | 'address'>, id: number): ShownAgent | undefined {
  const robot = robotOf(office, id) ?? formerRobot(office, id)
  return robot && { name: robot.name, avatar: faceOf(office, robot.avatar) }
}

/** Robots as every window knows them, and beside them those that were deleted. */
export function sharedRobots(office: Pick<Office, 'store' | 'address'>) {
  const shown = ({ id, name, avatar }: Pick<Robot, 'id' | 'name' | 'avatar'>) => ({
    id,
    name,
    avatar: faceOf(office, avatar),
  })
  return {
    RobotList: listRobots(office).map(shown),
    FormerRobotList: (office.store.statement(`${FORMER} ORDER BY id`).all() as Robot[]).map(shown),
  }
}
