import { shallowReactive } from 'vue'
import { Main_MultiLang } from '@/www/i18n/main'
import { Resources_MultiLang } from '@/www/i18n/main/AIRobot/resources'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { showConfirm, showErrorTip, showFailed } from '@/www/shared/prompts'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import type { Refusal } from '@/www/shared/settings/editBlock'

const { getLngStr } = Resources_MultiLang

interface Requests<Row> {
  load(): Promise<{ error_code: number; data: readonly Row[] }>
  remove(id: number): Promise<{ error_code: number }>
}

/** All records of a kind that flows or AI employees use; pages filter them without asking again. */
export function resourceList<Row extends { id: number }>({ load, remove }: Requests<Row>) {
  const take = newestAnswer()

  const list = shallowReactive({
    /** None before the first answer. */
    rows: undefined as readonly Row[] | undefined,

    load: () =>
      take(load(), ({ error_code, data }) => {
        if (error_code === 0) list.rows = data
        else {
          list.rows ??= []
          showErrorTip(getLngStr('load_failed'))
        }
      }),

    async find(id: number) {
      const { error_code, data } = await load()
      return storedIn(error_code === 0 ? data : undefined, (row) => row.id === id)
    },

    remove: ({ id }: Row) =>
      showConfirm('', getLngStr('delete_question'), async () => {
        const { error_code } = await remove(id)
        if (error_code) showFailed()
        void list.load()
      }),

    /** What a dialog makes of the answer to its save; `full` tells that there can be no more. */
    settle(error_code: number, full: string, failed = Main_MultiLang.getLngStr('string12')): true | Refusal {
      const LIMIT = 1016
      const NAME_TAKEN = 1017
      if (error_code === NAME_TAKEN) return { field: 'name', error: getLngStr('name_taken') }
      if (error_code) return { field: 'name', text: error_code === LIMIT ? full : failed }
      void list.load()
      return true
    },
  })
  return list
}

/** Typed texts without blanks and repetitions, in their order. */
export const distinct = (texts: readonly string[]): string[] => [
  ...new Set(texts.map((text) => text.trim()).filter(Boolean)),
]
