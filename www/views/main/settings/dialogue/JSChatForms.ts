/*
 * Reads and saves the settings of the form visitors fill in before a conversation, and keeps the
 * list of fields it can ask for. `useChatForms` sends the requests and waits on two channels,
 * which the published callbacks feed. The list of fields takes a separate way: its answer goes
 * straight into `askable`.
 */
import { shallowRef } from 'vue'
import type { CodeAndData, CodeAndFields } from '@/contract/answers'
import { settingIn, type SystemSettingRecord } from '@/contract/settings'
import type { AskedField } from '@/contract/visitorLink'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { showLoadFailed } from '@/www/shared/prompts'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'
import { askableFields } from '@/www/shared/visitorForms/askedFields'

const SUCCESS = 1
/**
 * `Number` also accepts a code that comes as the text `'1'`.
 */
const isDone = ({ code }: { code: number }) => Number(code) === SUCCESS

const loaded = answersInTurn<CodeAndFields<{ params: SystemSettingRecord[] }>>()
const saved = answersInTurn<{ code: number }>()

/** What the form can ask for. */
export const askable = shallowRef<AskedField[]>([])

/** The page for what visitors are asked before a conversation, as the host calls it by name. */
export const JSChatForms = publish('JSChatForms', {
  initCallback: loaded.arrive,
  saveCallback: saved.arrive,
  // After a refusal `askable` keeps its former value.
  getFieldCallBack(answer: CodeAndData<SystemSettingRecord>): void {
    if (!isDone(answer)) showLoadFailed()
    else askable.value = askableFields(settingIn([answer.data], 'customerfields'))
  },
})

export const useChatForms = () =>
  useNamedSettings({
    async read(wanted) {
      const answer = await loaded.after(() => api.send('hostChatForms', 'chatFormsInit', wanted))
      if (!isDone(answer)) return undefined
      // Sent only once the settings have been read, and not awaited: `read` returns while the
      // fields may still be on their way to `getFieldCallBack`.
      api.send('hostChatForms', 'getParameter', { paramname: 'customerfields' })
      return answer.params
    },
    save: async (record) =>
      isDone(await saved.after(() => api.send('hostChatForms', 'chatFormsSaveSettings', [record as never]))),
  })
