import { robotFaces, type Robot } from '@/contract/robots'
import type { Office } from '../office'

type Reading = Pick<Office, 'store'>

export const listRobots = ({ store }: Reading): Robot[] =>
  store.all(store.query.selectFrom('robots').selectAll().orderBy('id'))

export const robotOf = ({ store }: Reading, id: number): Robot | undefined =>
  store.first(store.query.selectFrom('robots').selectAll().where('id', '=', id))

/** The address of a robot's picture: its own, or a face of the program. */
export const faceOf = ({ address }: Pick<Office, 'address'>, avatar: string): string =>
  /^https?:\/\//.test(avatar) ? avatar : `${address}faces/${avatar || robotFaces[0]}`

/** Robots as every window knows them. */
export const sharedRobots = (office: Pick<Office, 'store' | 'address'>) => ({
  RobotList: listRobots(office).map(({ id, name, avatar }) => ({ id, name, avatar: faceOf(office, avatar) })),
})
