import { expect, it } from 'vitest'
import { apiNode } from '@/contract/flows/dialogue/api'
import { askNode } from '@/contract/flows/dialogue/ask'
import { conditionNode } from '@/contract/flows/dialogue/condition'
import { messageNode } from '@/contract/flows/dialogue/message'
import { secondaryNode } from '@/contract/flows/dialogue/secondary'
import { withPlaceholders } from '@/contract/flows/placeholders'
import type { FlowKind } from '@/www/shared/flow/kinds'
import { keptKeys } from './keptKeys'
import { apiDraftOf, apiSettings, refusedApi } from './apiDraft'
import { qaDraftOf, refusedQa } from './qa'

const chip = (type: string, id: string) =>
  `<span data-type="${type}" data-kind="qvt" data-id="${id}" contenteditable="false">Name</span>`

/** Each branch leads to a node that is called like it. */
const compiled = ({ compile }: Partial<FlowKind>, settings: Record<string, unknown>) =>
  compile!(settings, (branch) => `to ${branch}`)

it('puts placeholders where texts have chips, in whatever quotes, and nowhere else', () => {
  const text = `<p>Hi ${chip('qvt-field', 'phone')}, <span>no chip</span> ${chip('qvt-variable', '7')}</p>`
  const expected = '<p>Hi #{qvt-field,phone}, <span>no chip</span> #{qvt-variable,7}</p>'
  expect(withPlaceholders(text)).toBe(expected)
  expect(withPlaceholders(text.replaceAll('"', "'"))).toBe(expected)
  expect(withPlaceholders(text.replace(' data-id="phone"', ''))).toContain('#{qvt-field,}')
})

it('runs messages with the ways on of their buttons, and of silence where that is followed', () => {
  const settings = {
    messages: [
      { contenttype: 0, content: chip('qvt-field', 'name') },
      { contenttype: 1, content: '{"url":"a"}' },
    ],
    feedbacks: [{ key: 'fb-1', name: 'Yes' }],
    silentprobe: 1,
  }
  expect(compiled(messageNode, settings)).toMatchObject({
    messages: [{ content: '#{qvt-field,name}' }, { content: '{"url":"a"}' }],
    feedbacks: [{ name: 'Yes', target: 'to fb-1' }],
    silenttarget: 'to silent-reply-message',
  })
  expect(compiled(messageNode, { ...settings, silentprobe: 0 })).toMatchObject({ silenttarget: null })
  const [renewed] = messageNode.renew!(settings).feedbacks as { key: string }[]
  expect(renewed!.key).toMatch(/^fb-6\d{11}$/)
})

it('runs a question with two ways on only where its answer is judged', () => {
  const settings = {
    messagecontent: 'a',
    judgebranch: 1,
    backaskdata: [{ content: chip('qvt-variable', '1') }],
  }
  expect(compiled(askNode, settings)).toMatchObject({
    backaskdata: [{ content: '#{qvt-variable,1}' }],
    successtarget: 'to reply-success-ask',
    failtarget: 'to reply-fail-ask',
    silenttarget: null,
  })
  expect(compiled(askNode, { ...settings, judgebranch: 0 })).toMatchObject({
    successtarget: null,
    failtarget: null,
  })
})

it('runs conditions and triggers with the node that each leads to', () => {
  const branches = [{ key: 'condition-1', name: 'A', type: 0, rules: [] }]
  expect(compiled(conditionNode, { branches })).toEqual({
    branches: [{ name: 'A', type: 0, rules: [], target: 'to condition-1' }],
    defaultbranch: 'to default-condition-branch',
  })
  expect(compiled(secondaryNode, { list: [{ key: 'k', id: 3, name: 'B' }] })).toEqual({
    list: [{ id: 3, name: 'B', target: 'to k' }],
  })
})

it('leaves the lines of intents that are chosen again', () => {
  const listed = [{ key: 'old', id: 1 }]
  const chosen = [
    { id: 2, name: 'B' },
    { id: 1, name: 'A' },
  ]
  expect(keptKeys(listed, chosen, () => 'new')).toEqual([
    { id: 2, name: 'B', key: 'new' },
    { id: 1, name: 'A', key: 'old' },
  ])
})

it('calls only whole addresses with whole rows, and keeps a body for what is posted alone', () => {
  const listData = {
    url: 'https://shop.example/orders?id={&order}',
    method: 'post',
    header: [{ key: 'accept', value: '*/*' }],
    bodytype: 0,
    body: [
      { key: ' id ', value: '7' },
      { key: ' ', value: 'left out' },
    ],
    branchtarget: { kept: 1 },
  }
  const draft = apiDraftOf({ id: '', title: '', type: 'api', listData })
  expect(refusedApi(draft)).toBeUndefined()
  expect(refusedApi({ ...draft, url: 'shop.example' })?.field).toBe('url')
  expect(refusedApi({ ...draft, header: [{ key: 'accept', value: ' ' }] })?.field).toBe('Headers 0')
  expect(apiSettings(draft)).toMatchObject({ body: [{ key: 'id', value: '7' }], branchtarget: { kept: 1 } })
  expect(Object.keys(apiSettings({ ...draft, method: 'get' }))).not.toContain('body')
  expect(compiled(apiNode, {})).toEqual({
    successtarget: 'to reply-success-api',
    failtarget: 'to reply-fail-api',
  })
})

it('lets visitors be silent for up to 300 seconds before it leaves questions and answers', () => {
  const draft = { ...qaDraftOf({ id: '', title: '', type: 'qa' }), content: '<p>a</p>' }
  const refusedAfter = (time: number) => refusedQa({ ...draft, time })?.field
  expect([0, 30, 300.9].map(refusedAfter)).toEqual([undefined, undefined, undefined])
  expect([-1, 301, NaN].map(refusedAfter)).toEqual(['time', 'time', 'time'])
  expect(refusedQa({ ...draft, content: '' })?.field).toBe('content')
})
