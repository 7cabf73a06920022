import { shallowReactive } from 'vue'
import type { Voice } from '@/contract/voices'
import { api } from '@/www/common/requests/api'
import { showFailed } from '@/www/shared/prompts'
import { soundPlayer } from '@/www/shared/audio/voicePlayer'

/** Plays samples of voices and earlier syntheses. */
export const samplePlayer = soundPlayer('aiassistant')

/** Every voice, and those that the agent likes best. */
export const voices = shallowReactive({
  all: [] as readonly Voice[],
  favorites: [] as readonly Voice[],
  favoritesState: 'unknown' as 'unknown' | 'loading' | 'loaded' | 'failed',

  isFavorite: ({ voice }: Voice): boolean => voices.favorites.some((favorite) => favorite.voice === voice),

  /** Asks once, and again after a failure; the library keeps the list up to date. */
  async loadFavorites(): Promise<void> {
    if (voices.favoritesState === 'loaded' || voices.favoritesState === 'loading') return
    voices.favoritesState = 'loading'
    const answer = await api.invoke('hostChat', 'loadFavoriteVoices').catch(() => undefined)
    if (answer?.code === 0) return setFavorites(answer.favorites)
    voices.favoritesState = 'failed'
    showFailed()
  },

  async loadAll(): Promise<void> {
    voices.all = []
    const answer = await api.invoke('hostChat', 'loadVoices')
    if (answer.code !== 0) return showFailed()
    voices.all = answer.voices ?? []
    setFavorites(answer.favorites)
  },

  /** Shows the new star at once, and the old one again when it could not be saved. */
  async toggleFavorite(chosen: Voice): Promise<void> {
    const liked = !voices.isFavorite(chosen)
    setFavorite(chosen, liked)
    const operation = liked ? 'favoriteVoice' : 'unfavoriteVoice'
    const { code } = await api.invoke('hostChat', operation, { voice: chosen.voice })
    if (code === 0) return
    setFavorite(chosen, !liked)
    showFailed()
  },
})

function setFavorites(favorites: readonly Voice[] | undefined): void {
  voices.favorites = favorites ?? []
  voices.favoritesState = 'loaded'
}

function setFavorite(chosen: Voice, liked: boolean): void {
  const others = voices.favorites.filter(({ voice }) => voice !== chosen.voice)
  voices.favorites = liked ? [...others, chosen] : others
}
