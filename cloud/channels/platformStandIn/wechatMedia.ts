/*
 * Holds the pictures and videos of official accounts: the bytes go to the office's file store,
 * while a row keeps the id, type, title and name of the stored file. The first request for an
 * account's media puts a few samples there, and after that the rows are simply read by type. A
 * second table remembers which accounts have been through this.
 */
import { randomBytes } from 'node:crypto'
import { Readable } from 'node:stream'
import { materialType } from '@/contract/materials'
import type { Office } from '../../office'
import { clips } from '@/cloud/ground/sampleCompany/clips'
import { drawPicture, type Picture } from '@/cloud/ground/sampleCompany/pictures'
import type { Words } from '@/cloud/ground/sampleCompany/words'
import type { Migration, Store } from '@/cloud/ground/store/store'
import { companyWords } from './words'

/** What WeChat keeps of an official account's pictures and videos; it answers as the real one would. */
export interface WechatMedia {
  mediaid: string
  appid: string
  /** As `materialType`. */
  type: number
  title: string
  /** The name of the stored file. */
  filename: string
}

export interface WechatMediaTables {
  wechat_media: WechatMedia
  /** Accounts that have something there, or had. */
  wechat_media_accounts: { appid: string }
}

export const wechatMediaMigrations: Migration[] = [
  {
    name: 'wechat-media-1',
    sql: `
      CREATE TABLE wechat_media (
        mediaid TEXT PRIMARY KEY,
        appid TEXT NOT NULL,
        type INTEGER NOT NULL,
        title TEXT NOT NULL,
        filename TEXT NOT NULL
      );
      CREATE INDEX wechat_media_of_account ON wechat_media (appid, type);
      CREATE TABLE wechat_media_accounts (appid TEXT PRIMARY KEY) WITHOUT ROWID;
    `,
  },
]

const { picture, video } = materialType
/**
 * The first item of each pair selects the drawing and also names the file: 'sofa' is stored as
 * `sofa.png`.
 */
const firstPictures = (t: Words): [Picture, title: string][] => [
  ['sofa', t('客厅沙发', 'Living room sofa')],
  ['table', t('圆餐桌', 'Round table')],
  ['parcel', t('包装示意', 'How it is packed')],
]

export const newMediaid = (): string => randomBytes(32).toString('base64url')

/** An account has a past on WeChat before any company binds it here. */
async function openAccount({ store, files, uploadMaxSize }: Office, appid: string): Promise<void> {
  // The mark has a table of its own because media can all be deleted. If the media rows were
  // checked instead, an emptied account would get its samples back.
  const isOpen = () => store.statement('SELECT 1 FROM wechat_media_accounts WHERE appid = ?').get(appid)
  if (isOpen()) return
  // The row refers to the file by the name that the file store returned, not by the `name` passed
  // in.
  const keep = async (type: number, title: string, name: string, bytes: Buffer): Promise<WechatMedia> => {
    const file = await files.add(Readable.from([bytes]), name, uploadMaxSize)
    return { mediaid: newMediaid(), appid, type, title, filename: file.name }
  }
  const t = companyWords(store)
  // If storing one of the four files fails, `Promise.all` rejects before anything is written, so
  // the account stays unmarked and the next request tries again.
  const media = await Promise.all([
    ...firstPictures(t).map(([name, title]) => keep(picture, title, `${name}.png`, drawPicture(name))),
    keep(
      video,
      t('桌腿拧紧方法', 'How to tighten the legs'),
      'tighten.webm',
      Buffer.from(clips.tighten, 'base64'),
    ),
  ])
  store.write(() => {
    // Checked again because another call may have finished during the awaits above; a second mark
    // for the same appid would violate the primary key.
    if (isOpen()) return
    store.run(store.query.insertInto('wechat_media_accounts').values({ appid }))
    store.run(store.query.insertInto('wechat_media').values(media))
  })
}

export async function wechatMediaOf(office: Office, appid: string, type: number): Promise<WechatMedia[]> {
  // Has to be awaited first, or the first request for an account would find no rows.
  await openAccount(office, appid)
  const { store } = office
  const { query } = store
  return store.all(
    query.selectFrom('wechat_media').selectAll().where('appid', '=', appid).where('type', '=', type),
  )
}

/**
 * `mediaid` is the primary key across all accounts, so no appid is needed. An unknown id deletes
 * nothing.
 */
export const deleteWechatMedia = (store: Store, mediaid: string): void =>
  void store.statement('DELETE FROM wechat_media WHERE mediaid = ?').run(mediaid)
