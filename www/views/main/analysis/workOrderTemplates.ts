import { ref } from 'vue'
import { api } from '@/www/common/requests/api'

/** The templates that a report on work orders can be narrowed to, read anew whenever their list opens. */
export function workOrderTemplates() {
  const options = ref<{ id: string; name: string }[]>([])
  return {
    options,
    /** Without any answer the list stays closed; after a refusal it holds what it held. */
    async read(): Promise<boolean> {
      const answer = await api.invoke('hostStatistic', 'getTemplateList', {}).catch(() => undefined)
      if (!answer) return false
      if (Number(answer.code) === 1)
        options.value = answer.data.list.map(({ id, name }) => ({ id: String(id), name }))
      return true
    },
  }
}
