import { h, render } from 'vue'
import PictureCrop from './PictureCrop.vue'

/** A part of a picture, as shares of its width and height. */
export interface Area {
  left: number
  top: number
  width: number
  height: number
}

/** Shows a picture and lets people choose the part of it that they want; nothing when they cancel. */
export async function cropPicture(picture: OffscreenCanvas): Promise<OffscreenCanvas | undefined> {
  const src = URL.createObjectURL(await picture.convertToBlob())
  const host = document.createElement('div')
  document.body.append(host)
  const area = await new Promise<Area | undefined>((resolve) => {
    render(h(PictureCrop, { src, onDone: resolve }), host)
  })
  render(null, host)
  host.remove()
  URL.revokeObjectURL(src)
  return area && cut(picture, area)
}

function cut(picture: OffscreenCanvas, { left, top, width, height }: Area): OffscreenCanvas {
  const part = new OffscreenCanvas(
    Math.max(1, Math.round(width * picture.width)),
    Math.max(1, Math.round(height * picture.height)),
  )
  part.getContext('2d')!.drawImage(picture, -left * picture.width, -top * picture.height)
  return part
}
