import type { MultiLanguageText } from '@/contract/visitorLanguages'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'

const answers: [group: string, label: MultiLanguageText][] = [
  ['售前咨询', { default: '选购咨询', 'zh-TW': '選購諮詢', en: 'Advice before buying' }],
  ['售后服务', { default: '订单与售后', 'zh-TW': '訂單與售後', en: 'Orders and service' }],
  ['海外客户', { default: '海外配送', 'zh-TW': '海外配送', en: 'Delivery abroad' }],
]

const asked = (name: string, title: string, must: 0 | 1) => ({
  kind: 0 as const,
  name,
  title,
  must,
  items: [],
})

/** The sample company asks what a visitor wants; its form stays off, so that nothing stands before the first word. */
export function addVisitorForms({ store }: Office): void {
  const groupId = store.statement('SELECT id FROM agent_groups WHERE name = ?').pluck()
  saveSetting(store, 'callotform', {
    items: answers.map(([group, label]) => ({ label, gid: groupId.get(group) as number, oid: 0 })),
    tip: {
      default: '请选择您需要的服务。',
      'zh-TW': '請選擇您需要的服務。',
      en: 'Please select the service you need.',
    },
    enable: 1,
  })
  saveSetting(store, 'ccollectform', {
    onlynew: 1,
    tip: {
      default: '对话开始前，请先填写您的信息。',
      'zh-TW': '對話開始前，請先填寫您的資訊。',
      en: 'Please fill in your information before starting the conversation.',
    },
    fields: [asked('name', '姓名', 0), asked('phone', '电话', 1)],
    enable: 0,
  })
}
