/** A voice that reads texts; its `scene`, `age` and `gender` are the filter values of the voice library. */
export interface Voice {
  voice: string
  name: string
  nameEn?: string
  profile: string
  remoteImage: string
  /** A recording to try the voice. */
  remoteAudio: string
  scene: string
  age: string
  gender: string
  languageCategories: string[]
}

/** `url` is relative to the service's web address. */
export interface SynthesisedVoice {
  url: string
  duration: number
}

export interface SynthesisEntry {
  id: number
  createtime: number
  /** A `SynthesisContent` as JSON text. */
  content: string
}

export interface SynthesisContent {
  audio: string
  duration: number
  remoteImage: string
  name: string
  profile: string
  text: string
}
