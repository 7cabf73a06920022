/*
 * Saves two forms for the sample company: one that offers a choice of agent groups, switched on,
 * and one that collects name and phone, switched off. The groups are found by name, so they must
 * exist before this runs.
 */
import type { MultiLanguageText } from '@/contract/visitorLanguages'
import type { Office } from '../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { forVisitors, type Words } from '@/cloud/ground/sampleCompany/words'

/**
 * The first entry must equal a group's name in the store, since it is the key of the lookup; the
 * label is what visitors read and may change freely.
 */
const answers = (t: Words): [group: string, label: MultiLanguageText][] => [
  [t.sales, forVisitors(t, '选购咨询', '選購諮詢', 'Advice before buying')],
  [t.support, forVisitors(t, '订单与售后', '訂單與售後', 'Orders and service')],
  [t.abroad, forVisitors(t, '海外配送', '海外配送', 'Delivery abroad')],
]

const asked = (name: string, title: string, must: 0 | 1) => ({
  kind: 0 as const,
  name,
  title,
  must,
  items: [],
})

/** The sample company asks what a visitor wants; its form stays off, so that nothing stands before the first word. */
export function addVisitorForms({ store }: Office, t: Words): void {
  // Prepared once and run for each answer. `pluck` makes `get` return the bare id instead of a
  // row; a name without a group would give undefined, which the cast does not catch.
  const groupId = store.statement('SELECT id FROM agent_groups WHERE name = ?').pluck()
  saveSetting(store, 'callotform', {
    items: answers(t).map(([group, label]) => ({ label, gid: groupId.get(group) as number, oid: 0 })),
    tip: forVisitors(
      t,
      '请选择您需要的服务。',
      '請選擇您需要的服務。',
      'Please select the service you need.',
    ),
    enable: 1,
  })
  saveSetting(store, 'ccollectform', {
    onlynew: 1,
    tip: forVisitors(
      t,
      '对话开始前，请先填写您的信息。',
      '對話開始前，請先填寫您的資訊。',
      'Please fill in your information before starting the conversation.',
    ),
    fields: [asked('name', t('姓名', 'Name'), 0), asked('phone', t('电话', 'Phone'), 1)],
    enable: 0,
  })
}
