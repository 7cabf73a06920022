/*
 * Checks the question that `askToDeleteTags` puts up, with a fake transport in place of the host
 * and `prompts.question` read back afterwards.
 */
import { beforeAll, expect, it, vi } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { useTransport } from '@/www/common/requests/api'
import { prompts } from '@/www/shared/prompts'
import { askToDeleteTags } from './deleting'

beforeAll(() => Promise.all([Main_MultiLang.load('en'), Settings_MultiLang.load('en')]))

/**
 * The flow is stored as JSON text, and the tag sits in its second node, so a match requires
 * parsing and searching past the start.
 */
const automation = (name: string, type: string, id: number) => ({
  name,
  flow_data: JSON.stringify([
    { id: 'a', type: 'start' },
    { id: 'b', type, data: { tags: [{ id }] } },
  ]),
})

it('names the automations that set a tag before it is deleted, and asks as well whoever may not see them', async () => {
  // Only the first one counts: 'Prices' sets tag 5, and 'Regulars' sets a 4 that belongs to
  // customers, not sessions.
  const list = [
    automation('Returns & repairs', 'dialogue-label', 4),
    automation('Prices', 'dialogue-label', 5),
    automation('Regulars', 'customer-label', 4),
  ]
  const invoke = vi.fn(async () => ({ error_code: 0, data: { list } }))
  useTransport({ invoke, send: vi.fn() })
  await askToDeleteTags('session', [4], 'Delete it?', () => {})
  expect(prompts.question?.body).toBe(
    'Automations that set this: Returns &amp; repairs. They will go on without it. Delete it?',
  )
  // A failed request must not block the deletion; the question then comes without names.
  invoke.mockRejectedValueOnce(new Error('no right'))
  await askToDeleteTags('session', [4], 'Delete it?', () => {})
  expect(prompts.question?.body).toBe('Delete it?')
})
