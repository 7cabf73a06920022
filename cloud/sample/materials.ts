import { accessway } from '@/contract/enums'
import { materialType, weappMaterialType } from '@/contract/materials'
import { addGroup, groupsOf } from '../materials/groups'
import { addMaterial, type MaterialFields } from '../materials/library'
import type { Office } from '../office'
import { newMediaid } from '../platforms/wechatMedia'
import { sampleAccounts } from './accounts'
import type { StoredFile } from './sampleFiles'

const { picture, audio, card } = materialType
const { mp, wxopen } = sampleAccounts

/** By their groups; the last of them are the first in the list. */
const pictures: Record<string, [name: string, title: string][]> = {
  客厅: [['sofa', '云朵沙发 三人位']],
  餐厅: [['table', '橡木餐桌 1.6 米']],
  售后: [
    ['damage', '桌腿破损示例'],
    ['parcel', '拆箱前请先拍照'],
  ],
}

const nameIn = (url: string) => url.slice(url.lastIndexOf('/') + 1)

/** What the official account and the mini program of the sample company send. */
export function addMaterials(office: Office, files: Map<string, StoredFile>): void {
  addAccountMaterials(office, files)
  addProgramMaterials(office, files)
}

function addAccountMaterials(office: Office, files: Map<string, StoredFile>): void {
  const { store } = office
  const { appid } = mp
  const add = (type: number, fields: Partial<MaterialFields> & { title: string }) =>
    addMaterial(
      office,
      0,
      { channel: accessway.mp, appid, type },
      { groupid: 0, mediaid: newMediaid(), ...fields },
    )

  for (const name of Object.keys(pictures)) addGroup(store, { appid, kind: 200, name })
  for (const { id, name } of groupsOf(store, { appid, kind: 200 })) {
    for (const [file, title] of pictures[name]!) {
      const { url } = files.get(file)!
      add(picture, { title, groupid: id, url, content: nameIn(url) })
    }
  }

  for (const [said, { url, playlength }] of files) {
    if (!playlength) continue
    const length = `00:00:${String(playlength).padStart(2, '0')}`
    add(audio, {
      title: said.slice(0, 16),
      url,
      content: JSON.stringify({ name: nameIn(url), playlength: length }),
    })
  }

  const program = { appid: wxopen.appid, title: wxopen.appname, headimg: '' }
  for (const [file, title, pagepath] of [
    ['table', '预约上门安装', 'pages/service/install'],
    ['sofa', '沙发专区', 'pages/list/index?room=living'],
  ] as const) {
    const content = JSON.stringify({ ...program, pagepath })
    add(card, { title, url: files.get(file)!.url, content })
  }
}

function addProgramMaterials(office: Office, files: Map<string, StoredFile>): void {
  const { appid, accessway: channel } = wxopen
  for (const [type, file, title, url, digest] of [
    [weappMaterialType.picture, 'parcel', '拆箱前请先拍照', files.get('parcel')!.url, ''],
    [weappMaterialType.picture, 'table', '橡木餐桌 1.6 米', files.get('table')!.url, ''],
    [
      weappMaterialType.article,
      'table',
      '木家具怎么保养',
      'https://www.example.com/care',
      '每年上一次木蜡油，别放在暖气边。',
    ],
    [weappMaterialType.card, 'sofa', '沙发专区', 'pages/list/index?room=living', ''],
  ] as const) {
    const { url: thumburl } = files.get(file)!
    const content = JSON.stringify({ filename: nameIn(thumburl), digest })
    const fields = { title, groupid: 0, mediaid: newMediaid(), url, thumburl, content }
    addMaterial(office, 0, { channel, appid, type }, fields)
  }
}
