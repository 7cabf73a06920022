import { reactive, toRef } from 'vue'
import { History_MultiLang } from '@/www/i18n/main/history'
import { soughtNames } from '@/www/shared/choosing/targets'
import { lastDays, moveWithToday } from '@/www/shared/lists/dayRange'
import { emptyRange, type NumberRange } from '@/www/shared/lists/numberRange'

/** An agent or AI employee, or a whole group of agents. `gid` is "robot" for AI employees. */
export interface AgentPick {
  gid: string
  oid: string
  /** The name at the time it was chosen, for one that is gone. */
  text: string
}

/** What it is called today. */
export const pickedName = (pick: AgentPick): string => soughtNames([pick]) || pick.text

export interface ChannelPick {
  /** "-1" for none. */
  accessway: string
  /** Empty for the whole channel. */
  appid: string
  text: string
}

/** Names as they are listed; a country or province stands for all that lies in it. */
export interface AreaPick {
  country: string[]
  province: string[]
  city: string[]
}

/** What the filter panel holds; it is read anew for each request. Several ids are joined by commas. */
export interface FilterForm {
  visitorid: string
  nickname: string
  /** "YYYY-MM-DD ~ YYYY-MM-DD", or empty. */
  createtime: string
  firstchatoid: AgentPick
  chatoperatorids: AgentPick
  accessway: ChannelPick
  /** 0 every device; no channel offers a choice. */
  chatdevice: string
  area: AreaPick
  score: string
  clued: string
  stayspantype: NumberRange
  responsetime: NumberRange
  refertype: string
  pagerefer: string
  pageurl: string
  chatpage: string
  searchkey: { type: string; value: string }
  ip: string
  chatcontent: string
  sessiontype: string
  tagids: string
  stagids: string
  ssum: string
  vtype: NumberRange
  otype: NumberRange
}

export const noAgent = (): AgentPick => ({ gid: '', oid: '', text: '' })
export const noChannel = (): ChannelPick => ({ accessway: '-1', appid: '', text: '' })

const lastWeek = () => lastDays(7)

const RANGE = '1'
const NO_LIMIT = '0'

/** The form after "reset"; at the start of the screen the match mode alone differs. */
const blankForm = (): FilterForm => ({
  visitorid: '',
  nickname: '',
  createtime: lastWeek(),
  firstchatoid: noAgent(),
  chatoperatorids: noAgent(),
  accessway: noChannel(),
  chatdevice: '0',
  area: { country: [], province: [], city: [] },
  score: '',
  clued: '',
  stayspantype: emptyRange(RANGE),
  responsetime: emptyRange(RANGE),
  refertype: '',
  pagerefer: '',
  pageurl: '',
  chatpage: '',
  searchkey: { type: '1', value: '' },
  ip: '',
  chatcontent: '',
  sessiontype: '',
  tagids: '',
  stagids: '',
  ssum: '',
  vtype: emptyRange(NO_LIMIT),
  otype: emptyRange(NO_LIMIT),
})

export const filterForm = reactive(blankForm())
moveWithToday(lastWeek, toRef(filterForm, 'createtime'))

export function resetForm(): void {
  Object.assign(filterForm, blankForm())
}

export function startForm(): void {
  resetForm()
  filterForm.searchkey.type = '0'
}

/** Takes one condition back. */
export const clearCondition = (key: keyof FilterForm): void =>
  void Object.assign(filterForm, { [key]: key === 'createtime' ? '' : blankForm()[key] })

/** The names of the range types by their numbers. */
export const queryTypes = (): string[] => {
  const { getLngStr } = History_MultiLang
  return [getLngStr('lbl_nolimits'), getLngStr('range'), getLngStr('morethan'), getLngStr('lessthan')]
}
