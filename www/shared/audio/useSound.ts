import { Howl } from 'howler'
import { onUnmounted, reactive } from 'vue'

const REFRESH = 150

/** One sound that plays, pauses and seeks; it ends with the component that uses it. */
export function useSound(options: { src: string[]; autoplay: boolean; volume: number }) {
  const state = reactive({ isPlaying: false, isDragging: false, duration: 0, position: 0 })

  let playsOnLoad = options.autoplay

  const sound = new Howl({
    src: options.src,
    volume: options.volume,
    // Streams it, so that a long voice needn't be loaded whole.
    html5: true,
    preload: 'metadata',
    onload: () => playsOnLoad && play(),
    onloaderror: (_id, error) => console.error(`${options.src.join()} can't be played`, error),
    onplay: () => (state.isPlaying = true),
    onpause: () => (state.isPlaying = false),
    onend() {
      state.isPlaying = false
      seek(0)
    },
  })

  // Asked twice, the library would play the sound over itself.
  function play() {
    if (sound.state() !== 'loaded') playsOnLoad = true
    else if (!sound.playing()) sound.play()
  }

  function refresh() {
    if (state.isDragging) return
    const duration = sound.duration()
    state.duration = Number.isFinite(duration) ? duration : 0
    state.position = Math.min(sound.seek() || 0, state.duration)
  }

  function seek(seconds: number) {
    state.position = seconds
    sound.seek(seconds)
  }

  const timer = setInterval(refresh, REFRESH)
  onUnmounted(() => {
    clearInterval(timer)
    sound.unload()
  })

  return { state, seek, play, pause: () => sound.pause() }
}
