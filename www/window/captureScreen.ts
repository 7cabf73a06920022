/** The next picture that the video shows. */
const frameOf = (video: HTMLVideoElement) =>
  new Promise((resolve) => {
    video.requestVideoFrameCallback(resolve)
  })

/** Takes one picture of the screen or window that the agent chooses; nothing when the agent chose none. */
async function takePicture(): Promise<OffscreenCanvas | undefined> {
  const shown = await navigator.mediaDevices
    .getDisplayMedia({ video: { displaySurface: 'monitor' } })
    .catch((error: DOMException) => {
      // The same error stands for a system that forbids it altogether.
      if (error.name === 'NotAllowedError' && !/system/i.test(error.message)) return undefined
      throw error
    })
  if (!shown) return undefined
  try {
    const video = Object.assign(document.createElement('video'), { srcObject: shown, muted: true })
    await video.play()
    // On the first one the browser's own question may still be fading out.
    await frameOf(video)
    await frameOf(video)
    const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight)
    canvas.getContext('2d')!.drawImage(video, 0, 0)
    return canvas
  } finally {
    for (const track of shown.getTracks()) track.stop()
  }
}

/** Lets the agent take a picture of a part of the screen, as a data address; an empty text when cancelled. */
export async function captureScreen(): Promise<string> {
  const picture = await takePicture()
  if (!picture) return ''
  const { cropPicture } = await import('@/www/shared/dialogs/cropPicture')
  const part = await cropPicture(picture)
  return part ? addressOf(await part.convertToBlob()) : ''
}

const addressOf = (picture: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(reader.result as string))
    reader.addEventListener('error', () => reject(reader.error as DOMException))
    reader.readAsDataURL(picture)
  })
