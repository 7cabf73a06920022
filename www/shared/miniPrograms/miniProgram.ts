import type { LinkedMiniProgram } from '@/contract/articles'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'

/** A mini program that something here opens. */
export interface MiniProgram {
  appid: string
  name: string
  /** Empty for one that was typed. */
  headimg: string
}

export const miniProgramChoice = () => ({
  tab: 'linked' as 'linked' | 'typed',
  marked: undefined as LinkedMiniProgram | undefined,
  appid: '',
  name: '',
})

export type MiniProgramChoice = ReturnType<typeof miniProgramChoice>

/** The chosen one, or why there is none. */
export function chosenProgram({ tab, marked, appid, name }: MiniProgramChoice): MiniProgram | string {
  const { getLngStr } = WechatOA_MultiLang
  if (tab === 'linked') {
    if (!marked) return getLngStr('applet_tip')
    return { appid: marked.appid, name: marked.nickname, headimg: marked.headimg_url }
  }
  if (!appid) return getLngStr('appletid_tip')
  return name ? { appid, name, headimg: '' } : getLngStr('appletname_tip')
}
