/*
 * Turns the filter form into chips that tell which conditions are set. `applied` walks
 * `conditionNames` in order, has `textOf` word each field and drops those whose text is empty.
 * Ranges of numbers get their wording from `rangeText`.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { History_MultiLang } from '@/www/i18n/main/history'
import type { NumberRange } from '@/www/shared/lists/numberRange'
import { filterForm, queryTypes, type FilterForm } from './filterForm'
import { shownText } from './savedConditions'

/** A condition that the list was asked for, as a chip tells it. */
export interface AppliedCondition {
  key: keyof FilterForm
  name: string
  text: string
}

/** The name of each condition, in the panel's order. */
export function conditionNames(): Record<keyof FilterForm, string> {
  const main = Main_MultiLang.getLngStr
  const { getLngStr } = History_MultiLang
  // The return type demands a name for each field of the form, and the order here is the order of
  // the chips.
  return {
    visitorid: getLngStr('lbl_visitorid'),
    nickname: getLngStr('lbl_name'),
    createtime: getLngStr('lbl_time'),
    firstchatoid: getLngStr('chatoperators'),
    chatoperatorids: getLngStr('lbl_searchchatoids'),
    accessway: main('channel'),
    chatdevice: getLngStr('lbl_chatdevice'),
    area: getLngStr('lbl_area'),
    score: getLngStr('evaluate'),
    clued: getLngStr('clued_1'),
    stayspantype: getLngStr('lbl_staytime'),
    responsetime: getLngStr('lbl_firstresponse'),
    refertype: getLngStr('lbl_searchrefertype'),
    pagerefer: main('string57'),
    pageurl: main('string58'),
    chatpage: main('string59'),
    searchkey: getLngStr('lbl_searchkeyword'),
    ip: getLngStr('lbl_ip'),
    chatcontent: getLngStr('lbl_content'),
    sessiontype: getLngStr('sessionType'),
    tagids: getLngStr('customerlabel'),
    stagids: getLngStr('stagids'),
    ssum: getLngStr('chatssum'),
    vtype: getLngStr('lbl_vmsgnum'),
    otype: getLngStr('lbl_omsgnum'),
  }
}

function rangeText({ type, start, end }: NumberRange): string {
  // An open start counts as 0, so an end of 10 alone gives "0 ~ 10". With a start of 5 and an
  // empty end, `trim` leaves "5 ~". Type '3' gives no text without a number, and neither does a
  // type other than these three.
  if (type === '1') return start || end ? `${start || 0} ~ ${end}`.trim() : ''
  // "More than" counts from 0 where no number is given.
  return type === '2' || (type === '3' && start) ? `${queryTypes()[Number(type)]} ${start || 0}` : ''
}

function textOf(key: keyof FilterForm, form: FilterForm): string {
  switch (key) {
    case 'stayspantype':
    case 'responsetime':
    case 'vtype':
    case 'otype':
      return rangeText(form[key])
    case 'searchkey':
      // Only the typed word counts, so a search field holding just blanks makes no chip.
      return form.searchkey.value.trim()
    default: {
      const value = form[key]
      // The wording from `shownText` goes first, and typed text is the fallback. `chatdevice` has
      // no fallback, so its raw value never appears on a chip.
      return shownText(key, form) || (typeof value === 'string' && key !== 'chatdevice' ? value.trim() : '')
    }
  }
}

/** The conditions that the panel holds now, or held when the list was asked for. */
export const applied = (form: FilterForm = filterForm): AppliedCondition[] =>
  Object.entries(conditionNames()).flatMap(([key, name]) => {
    const text = textOf(key as keyof FilterForm, form)
    return text ? [{ key: key as keyof FilterForm, name, text }] : []
  })
