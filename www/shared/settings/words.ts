import { inject, provide, type InjectionKey } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'

/** What settings say of themselves. */
interface SettingWords {
  /** A switch that is off. */
  off: string
  saved: string
  failed: string
}

const key: InjectionKey<SettingWords> = Symbol('setting words')

const usual = (): SettingWords => ({
  off: Main_MultiLang.getLngStr('btnstate_2'),
  saved: Main_MultiLang.getLngStr('string11'),
  failed: Main_MultiLang.getLngStr('string12'),
})

/** The words of a screen that has its own are used in all its blocks. */
export const provideWords = (words: Partial<SettingWords>): void => provide(key, { ...useWords(), ...words })

export const useWords = (): SettingWords => inject(key, usual, true)
