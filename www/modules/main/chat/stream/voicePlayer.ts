import { shallowReactive } from 'vue'
import { audioTip } from '../../audioTip'

const ID = 'voicePlayer'

/** Plays voice messages, one at a time. */
export const voicePlayer = shallowReactive({
  /** The message that is heard. */
  playing: '',

  /** Plays a voice message from its start, or stops it when it is the one that plays. */
  paly(msgid: string, url: string): void {
    if (voicePlayer.playing === msgid) return voicePlayer.reset()
    voicePlayer.playing = msgid
    const ended = () => {
      if (voicePlayer.playing === msgid) voicePlayer.playing = ''
    }
    audioTip.playFile(url, { id: ID, onEnded: ended, onError: ended })
  },

  reset(): void {
    if (!voicePlayer.playing) return
    voicePlayer.playing = ''
    audioTip.stop(ID)
  },
})
