/*
 * Fills the material libraries of the official account and the mini program. The official account
 * gets grouped pictures, the voice recordings among the sample files, and cards that open a page
 * of the mini program. The mini program gets pictures, an article and a card. The files must be
 * stored beforehand, since materials refer to them by address.
 */
import { accessway } from '@/contract/enums'
import { materialType, weappMaterialType } from '@/contract/materials'
import { addGroup, groupsOf } from '@/cloud/channels/materials/groups'
import { addMaterial, type MaterialFields } from '@/cloud/channels/materials/library'
import type { Office } from '../office'
import { newMediaid } from '@/cloud/channels/platformStandIn/wechatMedia'
import { accountsIn } from './accounts'
import type { StoredFile } from './sampleFiles'
import type { Words } from '@/cloud/ground/sampleCompany/words'

const { picture, audio, card } = materialType

/** By their groups; the last of them are the first in the list. */
const pictures = (t: Words): Record<string, [name: string, title: string][]> => ({
  [t('客厅', 'Living room')]: [['sofa', t('云朵沙发 三人位', 'Cloud sofa, three seats')]],
  [t('餐厅', 'Dining room')]: [['table', t('橡木餐桌 1.6 米', 'Oak table, 5 ft')]],
  [t.afterSales]: [
    ['damage', t('桌腿破损示例', 'Example of a broken leg')],
    ['parcel', t('拆箱前请先拍照', 'Take a photo before you unpack')],
  ],
})

/**
 * The part after the last slash: '/files/sofa.png' gives 'sofa.png'. Without a slash the search
 * yields -1, and the whole text is kept.
 */
const nameIn = (url: string) => url.slice(url.lastIndexOf('/') + 1)

/** What the official account and the mini program of the sample company send. */
export function addMaterials(office: Office, t: Words, files: Map<string, StoredFile>): void {
  addAccountMaterials(office, t, files)
  addProgramMaterials(office, t, files)
}

function addAccountMaterials(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { store } = office
  const { mp, wxopen } = accountsIn(t)
  const { appid } = mp
  // Defaults to group 0 and a new media id per material; `fields` is spread last, so a picture can
  // name its own group.
  const add = (type: number, fields: Partial<MaterialFields> & { title: string }) =>
    addMaterial(
      office,
      0,
      { channel: accessway.mp, appid, type },
      { groupid: 0, mediaid: newMediaid(), ...fields },
    )

  // Groups are added first and then read back, because their ids are needed for the pictures. The
  // lookup by name expects this account to have no groups of this kind besides the ones added
  // here.
  for (const name of Object.keys(pictures(t))) addGroup(store, { appid, kind: 200, name })
  for (const { id, name } of groupsOf(store, { appid, kind: 200 })) {
    for (const [file, title] of pictures(t)[name]!) {
      const { url } = files.get(file)!
      add(picture, { title, groupid: id, url, content: nameIn(url) })
    }
  }

  // Files without a playing time are skipped, which leaves the recordings. Their key in the map
  // serves as the title, cut to 16 characters.
  for (const [said, { url, playlength }] of files) {
    if (!playlength) continue
    // Seven seconds become 00:00:07. Minutes are fixed at 00, so a recording has to be shorter
    // than 60 seconds.
    const length = `00:00:${String(playlength).padStart(2, '0')}`
    add(audio, {
      title: said.slice(0, 16),
      url,
      content: JSON.stringify({ name: nameIn(url), playlength: length }),
    })
  }

  const program = { appid: wxopen.appid, title: wxopen.appname, headimg: '' }
  for (const [file, title, pagepath] of [
    ['table', t('预约上门安装', 'Book a technician'), 'pages/service/install'],
    ['sofa', t('沙发专区', 'All sofas'), 'pages/list/index?room=living'],
  ] as const) {
    const content = JSON.stringify({ ...program, pagepath })
    add(card, { title, url: files.get(file)!.url, content })
  }
}

function addProgramMaterials(office: Office, t: Words, files: Map<string, StoredFile>): void {
  const { appid, accessway: channel } = accountsIn(t).wxopen
  // `file` names the thumbnail, while `url` depends on the type: the picture itself, the address
  // of the article, or the page path the card opens. Only the article has a digest.
  for (const [type, file, title, url, digest] of [
    [
      weappMaterialType.picture,
      'parcel',
      t('拆箱前请先拍照', 'Take a photo before you unpack'),
      files.get('parcel')!.url,
      '',
    ],
    [
      weappMaterialType.picture,
      'table',
      t('橡木餐桌 1.6 米', 'Oak table, 5 ft'),
      files.get('table')!.url,
      '',
    ],
    [
      weappMaterialType.article,
      'table',
      t('木家具怎么保养', 'How to care for wood'),
      'https://www.example.com/care',
      t('每年上一次木蜡油，别放在暖气边。', 'Oil it once a year and keep it away from radiators.'),
    ],
    [weappMaterialType.card, 'sofa', t('沙发专区', 'All sofas'), 'pages/list/index?room=living', ''],
  ] as const) {
    const { url: thumburl } = files.get(file)!
    const content = JSON.stringify({ filename: nameIn(thumburl), digest })
    const fields = { title, groupid: 0, mediaid: newMediaid(), url, thumburl, content }
    addMaterial(office, 0, { channel, appid, type }, fields)
  }
}
