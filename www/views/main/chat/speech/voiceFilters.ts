import type { Voice } from '@/contract/voices'

const ALL = 'all'

/** What voices are told apart by: the value that their record holds, and the key of its text. */
export const voiceFilters = {
  scene: [
    [ALL, 'chat_121'],
    ['电话客服', 'chat_122'],
    ['消费电子', 'chat_123'],
    ['有声书', 'chat_124'],
    ['短视频配音', 'chat_125'],
    ['陪伴聊天', 'chat_126'],
    ['语音助手', 'chat_127'],
    ['电商直播', 'chat_128'],
  ],
  age: [
    [ALL, 'chat_129'],
    ['儿童', 'chat_130'],
    ['青年', 'chat_131'],
    ['中年', 'chat_132'],
    ['老年', 'chat_133'],
  ],
  gender: [
    [ALL, 'chat_134'],
    ['男声', 'chat_135'],
    ['女声', 'chat_136'],
  ],
  languageCategories: [
    [ALL, 'chat_137'],
    ['中文', 'chat_138'],
    ['英文', 'voice_english'],
    ['方言', 'chat_139'],
    ['小语种', 'chat_140'],
  ],
} as const

export type VoiceChoice = Record<keyof typeof voiceFilters, string>

export const anyVoice = (): VoiceChoice => ({ scene: ALL, age: ALL, gender: ALL, languageCategories: ALL })

export const fitsChoice = (voice: Voice, choice: VoiceChoice): boolean =>
  (Object.keys(choice) as (keyof VoiceChoice)[]).every(
    (row) => choice[row] === ALL || [voice[row]].flat().includes(choice[row]),
  )

/** Whether a voice's names or description hold a word, in upper or lower case. */
export function fitsWord({ name, voice, nameEn = '', profile = '' }: Voice, word: string): boolean {
  const wanted = word.trim().toLowerCase()
  return [name, voice, nameEn, profile].some((text) => text.toLowerCase().includes(wanted))
}
