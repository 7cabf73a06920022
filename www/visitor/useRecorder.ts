/*
 * Records from the microphone until finish is called, the clock reaches LONGEST seconds or the
 * component unmounts. finish notes whether the sound is wanted and stops the recorder; the onstop
 * handler then ends the microphone tracks and the clock, and hands the sound over if it is wanted.
 */
import { onUnmounted, ref } from 'vue'

const LONGEST = 60

/** Records the visitor's voice; `seconds` runs meanwhile. */
export function useRecorder(onRecorded: (sound: Blob, seconds: number) => void) {
  const isRecording = ref(false)
  const seconds = ref(0)
  let recorder: MediaRecorder | undefined
  let clock = 0
  let isWanted = false
  let isAsking = false

  /** Fails where the browser doesn't lend its microphone. */
  async function start(): Promise<void> {
    // Who presses twice meanwhile would leave a microphone on that nothing ends.
    if (isAsking) return
    isAsking = true
    const stream = await navigator.mediaDevices
      .getUserMedia({ audio: true })
      .finally(() => (isAsking = false))
    const parts: Blob[] = []
    recorder = new MediaRecorder(stream)
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.onstop = () => {
      for (const track of stream.getTracks()) track.stop()
      clearInterval(clock)
      isRecording.value = false
      // The recorder delivers its last data before it fires stop, so parts is complete here. A
      // recording that ends before the first tick still has seconds at 0 and is told as 1.
      if (isWanted) onRecorded(new Blob(parts, { type: recorder!.mimeType }), Math.max(1, seconds.value))
    }
    recorder.start()
    seconds.value = 0
    isRecording.value = true
    clock = window.setInterval(() => {
      if (++seconds.value >= LONGEST) finish(true)
    }, 1000)
  }

  function finish(send: boolean): void {
    isWanted = send
    if (recorder?.state === 'recording') recorder.stop()
  }

  onUnmounted(() => finish(false))
  return { isRecording, seconds, start, finish }
}
