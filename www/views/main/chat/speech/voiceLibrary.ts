import { shallowReactive } from 'vue'
import { speech } from './speech'
import { samplePlayer, voices } from './voices'

/** All voices, to try, to mark as favourites and to choose from. */
export const voiceLibrary = shallowReactive({
  open: false,
  /** The id of the chosen voice. */
  chosen: '',

  show(): void {
    voiceLibrary.chosen = ''
    voiceLibrary.open = true
    void voices.loadAll()
  },

  close(): void {
    voiceLibrary.open = false
    samplePlayer.reset()
  },

  confirm(): void {
    const { chosen } = voiceLibrary
    if (!chosen) return
    voiceLibrary.close()
    void speech.textToSpeech(chosen)
  },
})
