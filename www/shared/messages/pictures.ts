import { inject, provide, type InjectionKey } from 'vue'
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { viewImage } from '@/www/shared/media/viewers'
import { bodyOf, type Body } from './body'
import { isVisitors } from './side'

type PictureList = () => readonly string[]

const listKey: InjectionKey<PictureList> = Symbol('pictures')

const withPictures: readonly number[] = [contentType.img, contentType.leaveform]

/** The addresses of all pictures that messages show, in their order. */
export const picturesOf = (messages: readonly Message[]): string[] =>
  messages
    .filter(({ contenttype }) => withPictures.includes(contenttype))
    .flatMap((message) => bodyPictures(bodyOf(message, isVisitors(message))))

export function bodyPictures(body: Body | undefined): string[] {
  if (body?.form === 'picture') return [body.url]
  return body?.form === 'rows' ? body.pictures.map(({ url }) => url) : []
}

/**
 * Names the pictures between which the viewer steps in this part of the page. A list around it holds for it too, so
 * that a view of several conversations can name them all.
 */
export function providePictures(list: PictureList): void {
  provide(listKey, inject(listKey, list))
}

/** Opens the viewer at a picture, among those that the view has. */
export function usePictures(): (url: string) => void {
  const list = inject(listKey, undefined)
  return (url) => {
    const pictures = list?.() ?? []
    const index = pictures.indexOf(url)
    viewImage(index < 0 ? url : pictures, Math.max(0, index))
  }
}
