/*
 * Turns the choice in the chips into a search of analysed conversations, loads the matching rows,
 * shows one row in a viewer and asks the host for an export. `talkAnalysis` makes new state at
 * each call, while the published object is made once with the module and takes the calls of the
 * host. The accounts come with the first answered page; searches and exports read them from then
 * on and work with an empty list before.
 */
import { shallowReactive } from 'vue'
import type { z } from 'zod'
import type { AnalysedTalk, talkSearch } from '@/contract/robotAnalysis'
import { Analysis_MultiLang } from '@/www/i18n/main/AIRobot/analysis'
import { api, publish } from '@/www/common/requests/api'
import { stepping } from '@/www/shared/lists/stepping'
import { pastConversations } from '@/www/shared/pastConversations/pastConversations'
import {
  analysisList,
  commonSearch,
  endExport,
  exportWords,
  newChoice,
  type AnalysisChoice,
} from './analysis'

const { getLngStr } = Analysis_MultiLang

type Search = Omit<z.input<typeof talkSearch>, 'isinit' | 'page' | 'size'>

/** "1" yes, "2" no, and nothing for both. */
type YesOrNo = '' | '1' | '2'

export interface TalkChoice extends AnalysisChoice {
  transferred: YesOrNo
  resolved: YesOrNo
}

export const newTalkChoice = (): TalkChoice => ({ ...newChoice(), transferred: '', resolved: '' })

/** The words for 0 and 1. */
export const talkWords = () => ({
  transferred: [getLngStr('no'), getLngStr('yes')],
  resolved: [getLngStr('unresolved'), getLngStr('resolved')],
})

/** The analysis of conversations, as the host calls it by name. */
export const JSDialogueAnalysis = publish('JSDialogueAnalysis', {
  endExport,
  historyRecords: pastConversations('JSDialogueAnalysis.historyRecords'),
})

/** What the screen shows, anew with each opening. */
export function talkAnalysis(choice: TalkChoice) {
  const { list, accounts } = analysisList<Search, AnalysedTalk>((search) =>
    api.invoke('hostRobot', 'post sessionanalysis', search),
  )
  // An empty string is falsy and spreads nothing, so a chip left open sends no key at all. With
  // `transferred` "1" and `resolved` empty, only `transferred: '1'` joins the common part.
  const search = (): Search => {
    const { transferred, resolved } = choice
    return {
      ...commonSearch(choice, accounts.value),
      ...(transferred && { transferred }),
      ...(resolved && { resolved }),
    }
  }

  // `marked` is an index into the loaded rows, not an id, so it means nothing once other rows
  // come; `load` clears it for that reason.
  const viewer = shallowReactive({ open: false, marked: undefined as number | undefined, title: '' })
  function open(place: number): void {
    const talk = list.rows?.[place]
    // Covers a place outside the rows as well as rows that haven't come yet.
    if (!talk) return
    Object.assign(viewer, { open: true, marked: place, title: talk.sessionid })
    JSDialogueAnalysis.historyRecords.loadSessionMessage(talk.visitorid, talk.sessionid)
    // A row can be opened without the stepper, so its place has to follow here.
    steps.place = place
    steps.refresh()
  }
  // `open` and `steps` need each other; `open` may only run once this line is done.
  const steps = stepping(() => list.rows, open)

  return {
    list,
    accounts,
    viewer,
    steps,
    open,
    load(): void {
      viewer.marked = undefined
      void list.load(search(), { size: list.size })
    },
    write(): void {
      const { page, size } = list
      const { transferred, resolved } = talkWords()
      const title = {
        sessionid: getLngStr('session_id'),
        visitorid: getLngStr('visitor_id'),
        msgcount: getLngStr('message_count'),
        robotid: getLngStr('robot'),
        accessway: getLngStr('channel'),
        transferred: getLngStr('transferred'),
        resolved: getLngStr('resolution'),
        createtime: getLngStr('created'),
      }
      api.send('hostRobot', 'robotExportSessionAnalysisData', {
        ...exportWords(accounts.value),
        search: JSON.stringify({ ...search(), isinit: 0, page, size }),
        transferred: JSON.stringify(transferred),
        resolved: JSON.stringify(resolved),
        title: JSON.stringify(title),
      })
    },
  }
}
