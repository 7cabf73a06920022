import { computed, shallowReactive } from 'vue'
import type { PastedFile } from '@/contract/uploads'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { getGuid } from '@/www/common/util/text'
import { JSConfig } from '@/www/shared/config/config'
import { fileMeta } from '@/www/shared/media/fileMeta'
import { showErrorTip } from '@/www/shared/prompts'
import { carriedFile } from '@/www/shared/uploads/carriedFile'

const MOST = 5

export interface Pasted {
  id: string
  file: File
  /** The address under which this window shows a picture; empty for other files. */
  picture: string
}

/** What was begun for each draft, as long as the window is open: files are no text that could be stored. */
const kept = shallowReactive(new Map<string, readonly Pasted[]>())

/** Whether files wait beside any draft; they would be lost with the page. */
export const anyPasted = (): boolean => [...kept.values()].some((files) => files.length > 0)

/** Pictures from the clipboard all have the same name, or none. */
function named(file: File, extension: string): File {
  if (file.name && file.name !== 'image.png') return file
  return new File([file], `screenshot_${Date.now()}.${extension}`, { type: file.type })
}

/** The files that were pasted or dropped into a text box, which leave with the text; `PastedFiles.vue` shows them. */
export function fileStrip({ draft, takes }: { draft(): string; takes(file: File): boolean }) {
  const files = computed({
    get: () => kept.get(draft()) ?? [],
    set: (now) => void kept.set(draft(), now),
  })

  function add(file: File): void {
    const picture = fileMeta.isImage(file) ? URL.createObjectURL(file) : ''
    files.value = [...files.value, { id: getGuid(), file, picture }]
  }

  const carried = (): Promise<PastedFile[]> => Promise.all(files.value.map(({ file }) => carriedFile(file)))

  const strip = {
    files,

    /** All that fit, or none when they are too many. */
    addFiles(added: readonly File[]): void {
      const { getLngStr } = Main_MultiLang
      if (files.value.length + added.length > MOST) return showErrorTip(getLngStr('maxallowpastecount', MOST))
      for (const file of added) {
        const extension = fileMeta.getExtByFile(file)
        if (!takes(file)) showErrorTip(Chat_MultiLang.getLngStr('send_form'))
        else if (!fileMeta.isAllowPaste(extension)) continue
        else if (file.size > (JSConfig.UploadMaxSize ?? Infinity))
          showErrorTip(getLngStr('maxallowpastesize', file.name || getLngStr('file')))
        else add(named(file, extension))
      }
    },

    /** Takes a picture of the screen, which comes as a data address. */
    addScreencut(picture: string): void {
      const [, type, data] = /^data:([^;,]+);base64,(.*)$/s.exec(picture) ?? []
      if (!type || !data) return console.error('pasteScreencut:', picture.slice(0, 40))
      const bytes = Uint8Array.from(atob(data), (character) => character.charCodeAt(0))
      add(new File([bytes], `screenshot_${Date.now()}.png`, { type }))
    },

    remove(id: string): void {
      const removed = files.value.find((entry) => entry.id === id)
      if (removed) URL.revokeObjectURL(removed.picture)
      files.value = files.value.filter((entry) => entry !== removed)
    },

    clear(): void {
      for (const { picture } of files.value) URL.revokeObjectURL(picture)
      files.value = []
    },

    carried,

    /** Gives the files for sending, and leaves the strip for the next answer. */
    async take(): Promise<PastedFile[]> {
      const reading = carried()
      strip.clear()
      return reading.catch(() => {
        showErrorTip(Main_MultiLang.getLngStr('string94'))
        return []
      })
    },
  }
  return strip
}

export type FileStrip = ReturnType<typeof fileStrip>

export function filesOf({ items, files }: DataTransfer): File[] {
  const found = [...items].flatMap((item) => (item.kind === 'file' ? (item.getAsFile() ?? []) : []))
  return found.length ? found : [...files]
}
