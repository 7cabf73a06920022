/*
 * Follows a work order from a template's fields to the request, without a component. The helpers
 * build a template whose field list `newForm` parses into form entries. The tests then put values
 * straight on those entries and read what `missingField` and `requestOf` make of them.
 */
import { expect, it, vi } from 'vitest'
import type { TemplateField } from '@/contract/workOrderTemplates'
import { isPastDay, missingField, newForm, requestOf } from './form'

const field = (
  name: string,
  required: TemplateField['required'] = 0,
  type: TemplateField['type'] = 0,
): TemplateField => ({
  name,
  label: name,
  type,
  kind: 0,
  required,
  values: '["a","b"]',
})
/**
 * `newForm` drops the field `tmplateid`, so the description is entry 0 and the arguments follow in
 * their order. Tests that fill values by index rely on this.
 */
const form = (...fields: TemplateField[]) =>
  newForm({
    id: 7,
    fields: JSON.stringify([field('tmplateid', 1), field('description'), ...fields]),
  })
const visitor = { visitorid: 'omar', accessway: 100 } as const

it('sends only what the template holds', () => {
  expect(requestOf(form(), visitor)).toEqual({
    ...visitor,
    tmplateid: '7',
    description: '',
    ccids: '',
    extra: '[]',
    attachment: '',
    followids: '',
  })
  // All five have type 0, yet none ends up in `extra`: a system name is matched before the type is
  // looked at.
  const full = form(
    ...['priority', 'assignedids', 'ccids', 'expiretime', 'attachment'].map((name) => field(name)),
  )
  expect(requestOf(full, visitor)).toMatchObject({
    priority: '0',
    state: 1,
    assignedgid: 0,
    assignedoid: 0,
    attachment: '[]',
  })
  expect(requestOf(full, visitor)).not.toHaveProperty('expiretime')
})

it('sends groups, agents and own fields as they were chosen', () => {
  const filled = form(
    field('assignedids'),
    field('ccids'),
    field('f1', 0, 4),
    field('f2', 0, 5),
    field('f3', 0, 2),
  )
  const agents = [
    {
      id: 2,
      name: 'Sales',
      children: [
        { id: 5, name: 'Mia' },
        { id: 6, name: 'Omar' },
      ],
    },
  ]
  // By position: description, assignedids, ccids, f1, f2, f3. The last is markup without text,
  // which counts as nothing written, so f3 loses its `value` just as the undefined f2 does.
  const values = ['broken leg', [{ id: 3, name: 'Support' }], agents, 'a,b', undefined, '<p><br></p>']
  filled.fields.forEach((entry, index) => (entry.value = values[index] as never))
  const request = requestOf(filled, visitor)
  expect(request).toMatchObject({ description: 'broken leg', assignedgid: 3, assignedoid: 0, ccids: '5,6' })
  expect(JSON.parse(request.extra)).toEqual([
    { name: 'f1', label: 'f1', type: 4, value: 'a,b' },
    { name: 'f2', label: 'f2', type: 5 },
    { name: 'f3', label: 'f3', type: 2 },
  ])
})

it('asks for the description first, then for what the template requires', () => {
  // A required priority is never missing, since it starts as '0', a string that isn't empty.
  const open = form(field('priority', 1), field('f1', 1, 2), field('f2', 1), field('f3'))
  const missing = () => missingField(open)?.field.name
  const fill = (name: string, value: string) =>
    Object.assign(
      open.fields.find((entry) => entry.field.name === name)!,
      { value },
    )
  expect(missing()).toBe('description')
  fill('description', ' ')
  fill('f1', '<p><b></b></p>')
  expect(missing()).toBe('f1')
  // A picture counts as content even without text, so the search moves on to f2.
  fill('f1', '<p><img src="x"></p>')
  expect(missing()).toBe('f2')
  fill('f2', 'x')
  expect(missing()).toBeUndefined()
})

it('keeps what is filled in where another template has the same field', () => {
  const before = form(
    field('attachment'),
    field('f1', 0, 3),
    field('f2', 0, 3),
    field('f3'),
    field('f4', 0, 4),
  )
  const file = [{ name: 'sofa.png', url: 'x', size: '1' }]
  const values = ['broken leg', file, 'a', 'b', 'soon', 'a,b']
  before.fields.forEach((entry, index) => (entry.value = values[index] as never))
  const fields = [
    field('description'),
    field('f4', 1, 4),
    { ...field('f2', 0, 3), values: '["a"]' },
    field('f1', 0, 3),
    field('f3', 0, 1),
    field('attachment'),
  ]
  // f2 held 'b', which the new choices lack, and f3 turns from type 0 into type 1, so both start
  // blank. The others match in name and control, wherever they stand in the list.
  const next = newForm({ id: 8, fields: JSON.stringify(fields) }, before.fields)
  expect(next.fields.map(({ value }) => value)).toEqual(['broken leg', 'a,b', '', 'a', '', file])
})

it('lets nothing become due on a day that is over', () => {
  // One minute before midnight on 2 March: that day is still open, while 1 March ended when the
  // 2nd began.
  vi.useFakeTimers({ now: new Date(2026, 2, 2, 23, 59) })
  const days = [1, 2, 3].map((day) => isPastDay(new Date(2026, 2, day)))
  vi.useRealTimers()
  expect(days).toEqual([true, false, false])
})
