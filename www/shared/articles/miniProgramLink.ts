import { reactive } from 'vue'
import type { ChosenPicture } from '@/contract/materials'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { htmlEncode } from '@/www/common/util/markup'
import { miniProgramChoice, type MiniProgram } from '@/www/shared/miniPrograms/miniProgram'

const blank = () => ({
  choice: miniProgramChoice(),
  /** The chosen one; the second step is about it. */
  program: undefined as MiniProgram | undefined,
  step: 0,
  path: '',
  /** Whether readers see a text or a picture. */
  shows: 'text' as 'text' | 'picture',
  text: '',
  picture: undefined as ChosenPicture | undefined,
})

export type MiniProgramLinkForm = ReturnType<typeof blank>

let kept: { appid: string; form: MiniProgramLinkForm } | undefined

/** What was typed last for the account: most links of an article lead to much the same place. */
export function linkForm(appid: string): MiniProgramLinkForm {
  if (kept?.appid !== appid) kept = { appid, form: reactive(blank()) }
  return kept.form
}

/** What the link still lacks. */
export function missingIn({ path, shows, text, picture }: MiniProgramLinkForm): string | undefined {
  const { getLngStr } = WechatOA_MultiLang
  if (!path) return getLngStr('appletpath_tip_1')
  if (shows === 'text') return text ? undefined : getLngStr('textcontent_tip')
  return picture ? undefined : getLngStr('selectpic_tip')
}

/** The link as WeChat reads it, in a paragraph of its own. */
export function linkMarkup({ program, path, shows, text, picture }: MiniProgramLinkForm): string {
  const inside =
    shows === 'text'
      ? htmlEncode(text)
      : `<img src="${htmlEncode(picture!.url)}" alt="" data-width="null" data-ratio="NaN">`
  const target = `data-miniprogram-appid="${htmlEncode(program!.appid)}" data-miniprogram-path="${htmlEncode(path)}"`
  return `<p><a ${target} href="">${inside}</a></p>`
}
