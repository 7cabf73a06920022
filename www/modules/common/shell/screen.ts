/** The next picture that the video shows. */
const frameOf = (video: HTMLVideoElement) =>
  new Promise((resolve) => {
    video.requestVideoFrameCallback(resolve)
  })

/** Lets the agent choose a screen or a window and takes one picture of it; an empty text when the agent chose none. */
export async function captureScreen(): Promise<string> {
  const shown = await navigator.mediaDevices
    .getDisplayMedia({ video: { displaySurface: 'monitor' } })
    .catch((error: DOMException) => {
      // The same error stands for a system that forbids it altogether.
      if (error.name === 'NotAllowedError' && !/system/i.test(error.message)) return undefined
      throw error
    })
  if (!shown) return ''
  try {
    const video = Object.assign(document.createElement('video'), { srcObject: shown, muted: true })
    await video.play()
    // On the first one the browser's own question may still be fading out.
    await frameOf(video)
    await frameOf(video)
    const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight)
    canvas.getContext('2d')!.drawImage(video, 0, 0)
    return await addressOf(await canvas.convertToBlob())
  } finally {
    for (const track of shown.getTracks()) track.stop()
  }
}

const addressOf = (picture: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(reader.result as string))
    reader.addEventListener('error', () => reject(reader.error as DOMException))
    reader.readAsDataURL(picture)
  })
