import { shallowReactive } from 'vue'
import { audioTip } from './audioTip'

/** Plays one sound at a time, on an audio channel of its own. */
export function soundPlayer(channel: string) {
  const player = shallowReactive({
    /** What is heard: the id given with its sound. */
    playing: '',

    /** Plays a sound from its start, or stops it when it is the one that plays. */
    paly(id: string, url: string): void {
      if (player.playing === id) return player.reset()
      player.playing = id
      const ended = () => {
        if (player.playing === id) player.playing = ''
      }
      audioTip.playFile(url, { id: channel, onEnded: ended, onError: ended })
    },

    reset(): void {
      if (!player.playing) return
      player.playing = ''
      audioTip.stop(channel)
    },
  })
  return player
}

/** Plays the voice messages of the stream. */
export const voicePlayer = soundPlayer('voicePlayer')
