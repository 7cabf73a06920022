/*
 * Stores a company's accounts at model platforms, lists them, and tries one out with a short
 * question. Keys enter the table through `secrets.change` and leave it masked in the list, or
 * opened for `keyOf` and for a trial. Saving goes by platform, while a trial or a look at a key
 * goes by the row's id.
 */
import type { ModelConnection } from '@/contract/models'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import { announceSettings } from '@/cloud/ground/settings/shared'
import { ask } from './asking'

interface Given {
  /**
   * With 0, `saveConnection` skips its check of the id and goes by the platform alone.
   */
  id: number
  platform: number
  apikey: string
  url: string
}

const rowsOf = ({ store }: Office) =>
  store.all(store.query.selectFrom('model_connections').selectAll().orderBy('id'))

/** The company's own accounts at platforms, their keys masked. */
export const connections = (office: Office): ModelConnection[] =>
  rowsOf(office).map(({ secrets, ...row }) => ({
    ...row,
    apikey: office.secrets.masked(secrets).apikey ?? '',
  }))

/**
 * An unknown id fails, while a row without a key gives an empty text.
 */
export function keyOf(office: Office, id: number): string {
  const row = rowsOf(office).find((one) => one.id === id)
  if (!row) throw new ServiceError('data_error')
  return office.secrets.open(row.secrets).apikey ?? ''
}

/** Stores an account; each platform has one. */
export function saveConnection(office: Office, { id, models, ...given }: Given & { models: string }): void {
  const { store, secrets } = office
  const { platform, url } = given
  store.write(() => {
    const there = rowsOf(office).find((one) => one.platform === platform)
    // An id must be that of the row its platform already has. If platform 2 is stored as row 5,
    // saving it with id 3 fails, and so does any id for a platform without a row.
    if (id && there?.id !== id) throw new ServiceError('data_error')
    const row = {
      platform,
      url,
      models,
      secrets: secrets.change(there?.secrets ?? '', { apikey: given.apikey }, there?.url !== url),
    }
    if (there) store.run(store.query.updateTable('model_connections').set(row).where('id', '=', there.id))
    else store.run(store.query.insertInto('model_connections').values(row))
    // Comes after the row is written, so a refused save announces nothing.
    announceSettings(office)
  })
}

/** Fails unless the model answers. The mask of a stored key stands for that key, at the address it was typed for. */
export async function tryConnection(office: Office, { id, apikey, url, model }: Given & { model: string }) {
  const stored = rowsOf(office).find((one) => one.id === id)
  const { secrets } = office
  const { apikey: key = '' } = secrets.open(
    secrets.change(stored?.secrets ?? '', { apikey }, stored?.url !== url),
  )
  // Uses `ask` rather than `askAt`, so a trial neither counts towards a model's late answers nor
  // is turned away because of them. The caller gets the same error whatever went wrong; the cause
  // stands only in the log.
  await ask({ url, key, model }, [{ role: 'user', content: 'Hello' }]).catch((error: unknown) => {
    office.log.error('testing a model', error)
    throw new ServiceError('data_error')
  })
}
