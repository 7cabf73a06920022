/*
 * Connects the requests of mini program pages to the shared WeChat libraries. On the way in,
 * `fieldsOf` turns the fields of a picture, article or card into columns; on the way out,
 * `toRecord` restores the names that pages expect. What has no column of its own travels as JSON
 * in `content`, so the two functions must agree on its shape.
 */
import { accessway } from '@/contract/enums'
import type { miniProgramMaterials } from '@/contract/hosts/materials'
import { weappMaterialType } from '@/contract/materials'
import type { HandlerArguments } from '@/contract/operation'
import { answers } from '../../area'
import { newMediaid } from '../platformStandIn/wechatMedia'
import type { MaterialFields } from './library'
import type { MaterialRow } from './schema'
import { wechatLibraries } from './wechatLibraries'

type Sent = HandlerArguments<(typeof miniProgramMaterials)['weappAddMedia']>[0]

/**
 * Changing this shape affects rows already stored, since `toRecord` parses them without a check.
 */
interface Content {
  filename: string
  digest: string
}

const { picture, article, card } = weappMaterialType
/**
 * Maps each type to the kind of its groups: a picture can be put only into groups of kind 300.
 */
const libraries = wechatLibraries(accessway.wxopen, { [picture]: 300, [article]: 301, [card]: 302 })

/** Each type has its own name for the small picture. */
function toRecord({ mediaid, thumburl, content, createtime, type, ...row }: MaterialRow) {
  const { filename, digest } = JSON.parse(content) as Content
  const { id, appid, title, url, groupid } = row
  // The column holds milliseconds, while pages get ISO text: 0 would be 1970-01-01T00:00:00.000Z.
  const create_time = new Date(createtime).toISOString()
  const record = { id, appid, media_id: mediaid, title, url, filename, groupid, create_time }
  if (type === article) return { ...record, cover_url: thumburl, digest }
  return type === card ? { ...record, thumb_url: thumburl } : { ...record, thumburl }
}

function fieldsOf(sent: Sent): MaterialFields {
  const { title, groupid, url, filename } = sent
  const isArticle = sent.media_type === article
  const content: Content = { filename, digest: isArticle ? sent.digest : '' }
  const thumburl = isArticle ? sent.cover_url : sent.thumb_url
  return { title, groupid, url, thumburl, content: JSON.stringify(content) }
}

export const miniProgramOperations = answers('hostWeapp', {
  weappGetGroups: libraries.groups,
  weappAddGroups: libraries.addGroup,
  weappUpdGroups: libraries.renameGroup,
  weappDelGroups: libraries.deleteGroup,
  weappGetMedia: (desk, query) => libraries.find(desk, query, toRecord),
  // The media id is made once, here; `weappUpdMedia` sends none, so the stored one stays.
  weappAddMedia: (desk, sent) => libraries.add(desk, sent, { mediaid: newMediaid(), ...fieldsOf(sent) }),
  weappUpdMedia: (desk, sent) => libraries.change(desk, sent, sent.id, fieldsOf(sent)),
  // `remove` returns the deleted rows, which are not for the page.
  weappDelMedia: (desk, sent) => void libraries.remove(desk, sent),
  weappUpdByGroupid: libraries.move,
})
