export type LinkPage = 'submit' | 'record'

export interface LinkSettings {
  colour: string
  title: string
  pages: Record<LinkPage, 0 | 1>
  guide: string
  captcha: 0 | 1
  /** How far back customers see their work orders. */
  months: 1 | 2 | 3
  reply: 0 | 1
}

/** Told when a link would lead nowhere. */
export const NO_PAGE = '工单提交页和工单记录页必须有一个开启'
