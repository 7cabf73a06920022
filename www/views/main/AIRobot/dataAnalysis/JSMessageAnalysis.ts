/*
 * Turns the choice in the chips and one typed word into a search of analysed messages, loads the
 * matching rows and asks the host for an export. The list and the export build their search with
 * the same function, so both follow the choice as it stands at that moment. The result of an
 * export comes back through the published `endExport`.
 */
import type { z } from 'zod'
import type { AnalysedQuestion, questionSearch } from '@/contract/robotAnalysis'
import { Analysis_MultiLang } from '@/www/i18n/main/AIRobot/analysis'
import { api, publish } from '@/www/common/requests/api'
import {
  analysisList,
  commonSearch,
  endExport,
  exportWords,
  newChoice,
  type AnalysisChoice,
} from './analysis'

const { getLngStr } = Analysis_MultiLang

type Search = Omit<z.input<typeof questionSearch>, 'isinit' | 'page' | 'size'>
type SearchType = 'question' | 'msgid' | 'sessionid' | 'visitorid'

export interface QuestionChoice extends AnalysisChoice {
  /**
   * Names the search key under which `word` is sent, so its values must be keys of the contract's
   * search.
   */
  type: SearchType
  word: string
}

export const newQuestionChoice = (): QuestionChoice => ({ ...newChoice(), type: 'question', word: '' })

export const searchTypes = (): { id: SearchType; name: string }[] => [
  { id: 'question', name: getLngStr('question') },
  { id: 'msgid', name: getLngStr('message_id') },
  { id: 'sessionid', name: getLngStr('session_id') },
  { id: 'visitorid', name: getLngStr('visitor_id') },
]

/** The analysis of messages, as the host calls it by name. */
export const JSMessageAnalysis = publish('JSMessageAnalysis', { endExport })

/** What the screen shows, anew with each opening. */
export function questionAnalysis(choice: QuestionChoice) {
  const { list, accounts } = analysisList<Search, AnalysedQuestion>((search) =>
    api.invoke('hostRobot', 'post messageanalysis', search),
  )
  // All white space goes, also inside the word, and a word of nothing else adds no key. Type
  // "msgid" with " 12 34 " gives `msgid: '1234'`.
  const search = (): Search => {
    const word = choice.word.replace(/\s/g, '')
    return { ...commonSearch(choice, accounts.value), ...(word && { [choice.type]: word }) }
  }

  return {
    list,
    accounts,
    load: () => void list.load(search(), { size: list.size }),
    write(): void {
      // The export carries the list's present page and size; `isinit` is 0, as it needs no
      // accounts in return.
      const { page, size } = list
      const title = {
        sessionid: getLngStr('session_id'),
        msgid: getLngStr('message_id'),
        visitorid: getLngStr('visitor_id'),
        question: getLngStr('question'),
        answer: getLngStr('answer'),
        robotid: getLngStr('robot'),
        accessway: getLngStr('channel'),
        createtime: getLngStr('created'),
      }
      api.send('hostRobot', 'robotExportMessageAnalysisData', {
        ...exportWords(accounts.value),
        search: JSON.stringify({ ...search(), isinit: 0, page, size }),
        title: JSON.stringify(title),
      })
    },
  }
}
