/**
 * Plays sounds through audio elements that are kept in a map by id and stand in one container on
 * the page. A call to play sets up the container if there is none, takes or creates the element of
 * its id, gives it the source and options, and starts it. The calls that pause, stop, mute or
 * remove sounds look them up in the same map and pass over an id that isn't there. Shared settings
 * fill in the volume and muting that a call leaves out.
 */
const CONTAINER = 'main-audio-tip'

const mediaTypes: Record<string, string> = {
  mp3: 'audio/mpeg',
  ogg: 'audio/ogg',
  wav: 'audio/wav',
  m4a: 'audio/mp4',
}

interface Settings {
  container: string | Element
  volume: number
  muted: boolean
  preload: boolean
}

interface PlayOptions {
  src?: string
  url?: string
  /** Sounds of one id share an element, so that a new one takes the place of the old. */
  id?: string
  loop?: boolean
  volume?: number
  muted?: boolean
  autoplay?: boolean
  restart?: boolean
  onEnded?: (audio: HTMLAudioElement) => void
  onError?: (audio: HTMLAudioElement) => void
}

const defaults: Settings = { container: `#${CONTAINER}`, volume: 1, muted: false, preload: true }
let settings = { ...defaults }
let container: Element | undefined
let temporary = 0
const players = new Map<string, HTMLAudioElement>()

/**
 * 'msg' and 'audio_msg' are the same sound: both give the key 'audio_msg'.
 */
const formatId = (id: string) => (id.startsWith('audio_') ? id : `audio_${id}`)
/**
 * A media element throws if its volume is set outside 0 to 1.
 */
const clamp = (volume: number) => Math.min(1, Math.max(0, volume))

function findContainer(): Element {
  const given = settings.container
  // A selector that finds nothing leads to a hidden container of our own, which the default
  // selector finds the next time.
  const found = typeof given === 'string' ? document.querySelector(given) : given
  if (found) return found
  const created = document.createElement('div')
  created.id = CONTAINER
  created.hidden = true
  document.body.append(created)
  return created
}

/** The element of an id, or every one without id. */
function playersOf(id?: string): HTMLAudioElement[] {
  if (id === undefined) return [...players.values()]
  const audio = players.get(formatId(id))
  return audio ? [audio] : []
}

function createPlayer(key: string): HTMLAudioElement {
  const audio = document.createElement('audio')
  audio.preload = settings.preload ? 'auto' : 'none'
  // Needs a container, so play runs init before it comes here.
  container!.append(audio)
  players.set(key, audio)
  return audio
}

function setSource(audio: HTMLAudioElement, address: string): void {
  // The same address keeps what is loaded already; play then only rewinds it.
  if (audio.querySelector('source')?.getAttribute('src') === address) return
  const source = document.createElement('source')
  source.src = address
  // 'Voice.MP3' gives audio/mpeg. An ending that isn't in the table, or one followed by a query,
  // gives no type from it.
  source.type = mediaTypes[/\.(\w+)$/.exec(address)?.[1]?.toLowerCase() ?? ''] ?? ''
  audio.replaceChildren(source)
  // An element that has chosen its source doesn't notice a new child until it is told to load.
  audio.load()
}

function stop(audios: HTMLAudioElement[]): void {
  for (const audio of audios) {
    audio.pause()
    audio.currentTime = 0
  }
}

function setMuted(muted: boolean, id?: string): void {
  // Without an id it also holds for later sounds that don't say otherwise.
  if (id === undefined) settings.muted = muted
  for (const audio of playersOf(id)) audio.muted = muted
}

function drop(keys: string[]): void {
  for (const key of keys) {
    const audio = players.get(key)
    audio?.pause()
    audio?.remove()
    players.delete(key)
  }
}

/** Plays short sounds by id for every screen. */
export const audioTip = {
  init(options: Partial<Settings> = {}) {
    settings = { ...defaults, ...options }
    container = findContainer()
    return this
  },

  play(source: string | PlayOptions, options?: PlayOptions) {
    // If both arguments are objects, the address comes from the first and everything else from the
    // second.
    const given = options ?? (typeof source === 'string' ? {} : source)
    const address = typeof source === 'string' ? source : (source.src ?? source.url)
    if (!address) {
      console.warn('[audioTip] 未指定音频文件')
      return this
    }
    if (!container) this.init()
    const { loop = false, volume = settings.volume, muted = settings.muted, onEnded, onError } = given
    // A sound without an id gets an element of its own; the counter keeps apart those of the same
    // millisecond.
    const key = formatId(given.id ?? `temp_${++temporary}_${Date.now()}`)
    const audio = players.get(key) ?? createPlayer(key)
    setSource(audio, address)
    // Set as properties, so the callbacks of a reused element replace those of the call before and
    // don't add up.
    Object.assign(audio, {
      loop,
      volume: clamp(volume),
      muted,
      onended: () => onEnded?.(audio),
      onerror: () => onError?.(audio),
    })
    if (given.restart ?? true) audio.currentTime = 0
    if (given.autoplay ?? true) {
      // The promise is also rejected if a pause or a new source comes before the sound has begun,
      // so onError hears of that too.
      audio.play().catch((reason: unknown) => {
        console.warn(`[audioTip] 播放失败 (${address}):`, reason)
        onError?.(audio)
      })
    }
    return this
  },

  playFile(source: string | PlayOptions, options?: PlayOptions) {
    return this.play(source, options)
  },

  pause(id: string) {
    for (const audio of playersOf(id)) audio.pause()
    return this
  },

  stop(id: string) {
    stop(playersOf(id))
    return this
  },

  pauseAll() {
    for (const audio of playersOf()) audio.pause()
    return this
  },

  stopAll() {
    stop(playersOf())
    return this
  },

  setLoop(id: string, loop: boolean) {
    for (const audio of playersOf(id)) audio.loop = loop
    return this
  },

  /** `setVolume(0.5)` holds for every sound, also those to come; `setVolume('msg', 0.5)` for one. */
  setVolume(...args: [volume: number] | [id: string, volume: number]) {
    const [id, volume] = args.length === 2 ? args : [undefined, args[0]]
    if (id === undefined) settings.volume = clamp(volume)
    for (const audio of playersOf(id)) audio.volume = clamp(volume)
    return this
  },

  mute(id?: string) {
    setMuted(true, id)
    return this
  },

  unmute(id?: string) {
    setMuted(false, id)
    return this
  },

  remove(id: string) {
    drop([formatId(id)])
    return this
  },

  clearTemp() {
    // This takes along any sound whose own id begins with 'temp_', as its key looks the same.
    drop([...players.keys()].filter((key) => key.startsWith('audio_temp_')))
    temporary = 0
    return this
  },

  destroy() {
    drop([...players.keys()])
    temporary = 0
    // Makes the next play run init again.
    container = undefined
    return this
  },
}
