import { computed, shallowReactive } from 'vue'
import type { PastedFile } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { getGuid } from '@/www/common/util/text'
import { JSConfig } from '@/www/shared/config/config'
import { fileMeta } from '@/www/shared/media/fileMeta'
import { showErrorTip } from '@/www/shared/prompts'
import { carriedFile } from '@/www/shared/uploads/carriedFile'
import { openChat } from '../openChat'
import { takesFiles } from './writing'

const MOST = 5

export interface Pasted {
  id: string
  file: File
  /** The address under which this window shows a picture; empty for other files. */
  picture: string
}

/** What was begun for each visitor, as long as the window is open: files are no text that could be stored. */
const kept = shallowReactive(new Map<string, readonly Pasted[]>())

/** What leaves with the next reply to the open visitor. */
export const pastedFiles = computed({
  get: () => kept.get(openChat.current?.visitorid ?? '') ?? [],
  set: (files) => void kept.set(openChat.current?.visitorid ?? '', files),
})

/** Whether files wait in any conversation; they would be lost with the page. */
export const anyPasted = (): boolean => [...kept.values()].some((files) => files.length > 0)

function add(file: File): void {
  const picture = fileMeta.isImage(file) ? URL.createObjectURL(file) : ''
  pastedFiles.value = [...pastedFiles.value, { id: getGuid(), file, picture }]
}

/** Pictures from the clipboard all have the same name, or none. */
function named(file: File, extension: string): File {
  if (file.name && file.name !== 'image.png') return file
  return new File([file], `screenshot_${Date.now()}.${extension}`, { type: file.type })
}

/** Takes files that were pasted or dropped: all that fit, or none when they are too many. */
export function addFiles(files: readonly File[]): void {
  const { getLngStr } = Main_MultiLang
  if (pastedFiles.value.length + files.length > MOST)
    return showErrorTip(getLngStr('maxallowpastecount', MOST))
  for (const file of files) {
    const extension = fileMeta.getExtByFile(file)
    if (!fileMeta.isAllowPaste(extension)) continue
    if (!takesFiles.value && !fileMeta.isImage(file) && !file.type.startsWith('video/'))
      showErrorTip(Chat_MultiLang.getLngStr('send_form'))
    else if (file.size > (JSConfig.UploadMaxSize ?? Infinity))
      showErrorTip(getLngStr('maxallowpastesize', file.name || getLngStr('file')))
    else add(named(file, extension))
  }
}

/** Takes a picture of the screen, which comes as a data address. */
export function addScreencut(picture: string): void {
  const [, type, data] = /^data:([^;,]+);base64,(.*)$/s.exec(picture) ?? []
  if (!type || !data) return console.error('pasteScreencut:', picture.slice(0, 40))
  const bytes = Uint8Array.from(atob(data), (character) => character.charCodeAt(0))
  add(new File([bytes], `screenshot_${Date.now()}.png`, { type }))
}

export function removeFile(id: string): void {
  const removed = pastedFiles.value.find((entry) => entry.id === id)
  if (removed) URL.revokeObjectURL(removed.picture)
  pastedFiles.value = pastedFiles.value.filter((entry) => entry !== removed)
}

export function clearPastedFiles(): void {
  for (const { picture } of pastedFiles.value) URL.revokeObjectURL(picture)
  pastedFiles.value = []
}

export const getPastedFiles = (): Promise<PastedFile[]> =>
  Promise.all(pastedFiles.value.map(({ file }) => carriedFile(file)))
