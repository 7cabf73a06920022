import { reactive } from 'vue'
import { publish } from '@/www/common/requests/api'
import { showConfirm } from '@/www/shared/prompts'
import type { Refusal } from '@/www/shared/settings/editBlock'

interface Tag {
  id: number
  lang: string
  value: string
}
export type TagKind = 'satisfied' | 'dissatisfied'

export const kindNames: Record<TagKind, string> = { satisfied: '满意', dissatisfied: '不满意' }

const sample = (values: string[]): Tag[] =>
  values.map((value, index) => ({ id: index + 1, lang: 'zh-cn', value }))

const samples = () => ({
  satisfied: sample(['热情服务', '有效解决问题', '专业解答']),
  dissatisfied: sample(['响应慢', '服务态度差']),
})

/** Customers' ratings of work orders. The page tries them out on samples: nothing of it is stored. */
export const JSWoEvaluate = publish('JSWoEvaluate', {
  tags: reactive<Record<TagKind, Tag[]>>(samples()),

  init: (): void => void Object.assign(JSWoEvaluate.tags, samples()),

  /** Adds a tag as the last of its kind, or changes the one with the id. */
  saveTag(kind: TagKind, id: number | undefined, typed: string): Promise<boolean | Refusal> {
    const value = typed.trim()
    if (!value) return Promise.resolve({ field: 'tag', text: '请输入标签内容' })
    const tags = JSWoEvaluate.tags[kind]
    const tag = tags.find((one) => one.id === id)
    if (tag) tag.value = value
    else tags.push({ id: Date.now(), lang: 'zh-cn', value })
    return Promise.resolve(true)
  },

  deleteTag(kind: TagKind, id: number): void {
    showConfirm('提示', '确定要删除该标签吗？', () => {
      JSWoEvaluate.tags[kind] = JSWoEvaluate.tags[kind].filter((tag) => tag.id !== id)
    })
  },
})
