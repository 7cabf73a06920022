import { onUnmounted, shallowReactive } from 'vue'

const LONGEST = 60
const REFRESH = 200
const BARS = 16

export interface Recording {
  bytes: Uint8Array<ArrayBuffer>
  /** Whole seconds. */
  playlength: number
}

const types = ['audio/webm;codecs=opus', 'audio/webm']

/** Records from the microphone for up to a minute; it ends with the component that uses it. */
export function useRecorder() {
  const state = shallowReactive({ isRecording: false, seconds: 0, levels: Array<number>(BARS).fill(0) })
  const chunks: Blob[] = []
  let microphone: MediaStream | undefined
  let recorder: MediaRecorder | undefined
  let sound: AudioContext | undefined
  let timer: ReturnType<typeof setInterval> | undefined
  let isOver = false

  async function start(): Promise<void> {
    const audio = { echoCancellation: true, noiseSuppression: true, sampleRate: 44_100 }
    microphone = await navigator.mediaDevices.getUserMedia({ audio })
    // The agent may have gone on while the browser asked for the microphone.
    if (isOver) return release()
    const mimeType = types.find((type) => MediaRecorder.isTypeSupported(type))
    recorder = new MediaRecorder(microphone, { mimeType, audioBitsPerSecond: 128_000 })
    recorder.addEventListener('dataavailable', ({ data }) => data.size && chunks.push(data))
    recorder.start(100)
    state.isRecording = true
    follow(microphone)
  }

  /** Shows time and loudness until the minute is over. */
  function follow(stream: MediaStream): void {
    const begun = Date.now()
    sound = new AudioContext()
    const analyser = new AnalyserNode(sound, { fftSize: BARS * 2 })
    sound.createMediaStreamSource(stream).connect(analyser)
    const heard = new Uint8Array(BARS)
    timer = setInterval(() => {
      analyser.getByteFrequencyData(heard)
      state.levels = Array.from(heard, (level) => level / 255)
      state.seconds = Math.min(LONGEST, Math.floor((Date.now() - begun) / 1_000))
      if (state.seconds === LONGEST) void stop()
    }, REFRESH)
  }

  /** Ends the recording and gives it; nothing when nothing was recorded. */
  async function stop(): Promise<Recording | undefined> {
    if (recorder?.state === 'recording') {
      const ended = new Promise((resolve) => recorder!.addEventListener('stop', resolve, { once: true }))
      recorder.stop()
      await ended
    }
    release()
    if (!chunks.length) return undefined
    const bytes = new Uint8Array(await new Blob(chunks).arrayBuffer())
    return { bytes, playlength: state.seconds }
  }

  function release(): void {
    isOver = true
    state.isRecording = false
    clearInterval(timer)
    for (const track of microphone?.getTracks() ?? []) track.stop()
    if (sound?.state !== 'closed') void sound?.close()
  }

  onUnmounted(release)

  return { state, start, stop }
}
