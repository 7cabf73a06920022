import { shallowReactive } from 'vue'
import { contentType } from '@/contract/enums'
import { api } from '@/www/common/requests/api'

export interface PictureViewer {
  readonly id: number
  pictures: readonly string[]
  /** The picture to begin with. */
  index: number
  close(): void
}

/** What is looked at above all screens; `MediaViewers.vue` shows it. */
export const viewers = shallowReactive({
  picture: undefined as PictureViewer | undefined,
  /** The address of the video that plays. */
  video: '',
})

let lastId = 0

/** Opens the picture viewer in place of an open one. */
export function viewImage(pictures: string | readonly string[], index = 0): PictureViewer {
  const viewer: PictureViewer = {
    id: ++lastId,
    pictures: typeof pictures === 'string' ? [pictures] : pictures,
    index,
    close() {
      if (viewers.picture === viewer) viewers.picture = undefined
    },
  }
  viewers.picture = viewer
  return viewer
}

export const viewVideo = (url: string): void => void (viewers.video = url)

/** Lets the agent keep a file; without a name the host takes it from the address. */
export const saveAsFile = (url: string, kind: number = contentType.img, name = ''): void =>
  api.send('hostMain', 'saveFile', url, kind, name)

export const downloadImage = (url: string): void => saveAsFile(url)
