import { mediaType } from '@/contract/materials'
import { addMaterial } from '../materials/library'
import { addSharedGroup, sharedGroups } from '../materials/media'
import type { Office } from '../office'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'

const { line, messenger } = sampleAccounts
const { picture, video } = mediaType

/** What the LINE account and the Messenger page of the sample company send. */
export function addMedia(office: Office, files: Map<string, StoredFile>): void {
  for (const name of ['默认分组', '视频分组']) addSharedGroup(office.store, name)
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
    add(account, picture, '橡木餐桌', 'table')
    add(account, picture, '云朵沙发', 'sofa', usual!.id)
  }
  add(line, video, '拧紧桌腿', 'tighten')
  for (let step = 8; step > 0; step--) add(messenger, video, `餐桌安装 第 ${step} 步`, 'tighten')
}
