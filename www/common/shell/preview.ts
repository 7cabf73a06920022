const SIDE = 480
const PATIENCE = 5_000

/** A frame from the beginning of a video; the very first is often black. */
async function frameOf(file: File): Promise<ImageBitmap> {
  const video = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' })
  const address = URL.createObjectURL(file)
  try {
    await new Promise((resolve, reject) => {
      video.addEventListener('loadeddata', () => (video.currentTime = Math.min(1, video.duration / 2)))
      video.addEventListener('seeked', resolve)
      video.addEventListener('error', reject)
      setTimeout(reject, PATIENCE)
      video.src = address
    })
    return await createImageBitmap(video)
  } finally {
    video.removeAttribute('src')
    URL.revokeObjectURL(address)
  }
}

/** A small picture of a picture or video. Nothing for small pictures, and for what the browser can't draw. */
export async function previewOf(file: File): Promise<File | undefined> {
  const isVideo = file.type.startsWith('video/')
  try {
    const drawn = await (isVideo ? frameOf(file) : createImageBitmap(file))
    const scale = Math.min(1, SIDE / Math.max(drawn.width, drawn.height))
    if (scale === 1 && !isVideo) return undefined
    const canvas = new OffscreenCanvas(Math.ceil(drawn.width * scale), Math.ceil(drawn.height * scale))
    canvas.getContext('2d')!.drawImage(drawn, 0, 0, canvas.width, canvas.height)
    return new File([await canvas.convertToBlob({ type: 'image/webp', quality: 0.85 })], 'preview.webp')
  } catch {
    return undefined
  }
}
