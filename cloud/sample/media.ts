/*
 * Fills the shared media library with sample pictures and videos for two accounts. The groups are
 * made first, because the sofa pictures are filed under a group's id. Each file named here must
 * already be in `files`, since a missing one throws on `.url`.
 */
import { mediaType } from '@/contract/materials'
import { addMaterial } from '@/cloud/channels/materials/library'
import { addSharedGroup, sharedGroups } from '@/cloud/channels/materials/media'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const { line, messenger } = sampleAccounts
const { picture, video } = mediaType

/** What the LINE account and the Messenger page of the sample company send. */
export function addMedia(office: Office, t: Words, files: Map<string, StoredFile>): void {
  for (const name of [t('默认分组', 'General'), t('视频分组', 'Videos')]) addSharedGroup(office.store, name)
  // The first group in the order that `sharedGroups` returns them; materials added without a group
  // keep 0.
  const [usual] = sharedGroups(office.store)
  const add = (
    account: typeof line | typeof messenger,
    type: number,
    title: string,
    file: string,
    groupid = 0,
  ) =>
    addMaterial(
      office,
      0,
      { channel: account.accessway, appid: account.appid, type },
      { title, groupid, url: files.get(file)!.url },
    )

  for (const account of [line, messenger]) {
    add(account, picture, t('橡木餐桌', 'Oak table'), 'table')
    add(account, picture, t('云朵沙发', 'Cloud sofa'), 'sofa', usual!.id)
  }
  add(line, video, t('拧紧桌腿', 'Tighten the legs'), 'tighten')
  // Counting down saves step 8 first and step 1 last, so step 1 is the newest entry. All eight
  // titles share one video.
  for (let step = 8; step > 0; step--)
    add(messenger, video, t(`餐桌安装 第 ${step} 步`, `Assembling the table, step ${step}`), 'tighten')
}
