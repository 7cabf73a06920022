import { readFile, stat } from 'node:fs/promises'
import { extname } from 'node:path'
import { contentType } from '@/contract/enums'
import { fileAt } from '@/cloud/ground/files/fileAt'
import { askAt, saysNothing } from '@/cloud/language/models/asking'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Asked } from '../lookup/known'
import { modelOf } from './model'
import type { Served } from '../live/speaking'
import { saidIn } from './writing'

/** What platforms take of one picture, in bytes. */
const MOST_SHOWN = 10 * 1024 * 1024

const instruction = `访客在客服对话中发来一张图片。请结合上文，用访客的语气和语言写一句话，说出图片里是什么、访客想问什么。
图片中的型号、单号、金额和报错要照原样写出。只输出这句话。
看不清或无法识别图片时，只输出 0。`

/** Whether the AI employee is told to understand pictures or voices, and there is something that can. */
export function canUnderstand(office: Office, robotid: number, { contenttype, url }: Asked): boolean {
  const { imgenabled, voiceenabled } = readSetting(office.store, 'dialog_process', robotid)
  if (!url) return false
  if (contenttype === contentType.img) return imgenabled === 1 && modelOf(office, robotid) !== undefined
  return contenttype === contentType.voice && voiceenabled === 1 && office.engines.recognise !== undefined
}

/** A picture or a voice message in words, so that it is answered like typed ones; empty where it can't be understood. */
export async function understood(
  office: Office,
  { sessionid, robotid }: Served,
  { contenttype, url = '' }: Asked,
  signal: AbortSignal,
): Promise<string> {
  const path = fileAt(office, url)
  if (!path) return ''
  try {
    if (contenttype === contentType.voice) return ((await office.engines.recognise?.(path)) ?? '').trim()
    const place = modelOf(office, robotid)
    if (!place || (await stat(path)).size > MOST_SHOWN) return ''
    const type = extname(path).slice(1).replace('jpg', 'jpeg')
    const picture = `data:image/${type};base64,${await readFile(path, 'base64')}`
    const text = await askAt(
      place,
      [
        { role: 'system', content: instruction },
        ...saidIn(office.store, sessionid).slice(-6),
        { role: 'user', content: [{ type: 'image_url', image_url: { url: picture } }] },
      ],
      signal,
    )
    return saysNothing(text) ? '' : text
  } catch (error) {
    office.log.error('understanding a visitor', error)
    return ''
  }
}
