/*
 * Tests what the company tells of itself: that saving its place replaces the earlier one as a
 * whole, and that visitors see its card just as long as no agent serves them. Both go through the
 * operations that pages call.
 */
import { expect, it } from 'vitest'
import { settingRecord } from '@/contract/settings'
import { chatState } from '@/cloud/visitor/state'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

const place = { company: 'Desk', industry: '', contact: '', mobile: '' }

it('keeps no part of an earlier place', async () => {
  const mia = (await startDesk()).as('mia')
  const stored = async () => (await mia.call('hostEnterprise', 'enterpriseReady')).accountitem
  const save = (where: { country: string; province: string; city: string }) =>
    mia.call('hostEnterprise', 'enterpriseUpdateEnterpriseInfo', { ...place, ...where })

  await save({ country: '中国', province: '广东', city: '广州' })
  expect(await stored()).toMatchObject({ company: 'Desk', province: '广东', city: '广州' })
  // The empty province has to overwrite the stored one; skipped as missing, it would leave the new
  // city in the old province.
  await save({ country: '美国', province: '', city: 'NY' })
  expect(await stored()).toMatchObject({ country: '美国', province: '', city: 'NY' })
})

it('shows its card to visitors until somebody serves them', async () => {
  const desk = await startDesk({ agents: ['mia'] })
  const mia = desk.as('mia')
  addVisitor(desk, 'omar')
  // No card has been filled in yet, and an empty one is not shown.
  expect(chatState(desk.office, 'omar').card).toBeUndefined()
  const card = { name: 'Desk & Co', email: 'hi@desk.example', avatar: `${desk.office.address}files/logo.png` }
  await mia.call('hostEnterprise', 'saveEnterprisecard', settingRecord('enterprisescard', card))
  // The office's address is cut from the picture, which leaves a relative path. Fields that were
  // not given come out as empty text.
  expect(chatState(desk.office, 'omar').card).toMatchObject({ ...card, avatar: 'files/logo.png', qq: '' })

  await openWindows(desk)
  // The message brings the visitor to Mia, and from then on the agent stands in the card's place.
  write(desk, 'omar', 'hello')
  expect(chatState(desk.office, 'omar')).toMatchObject({ agent: { name: 'mia' } })
  expect(chatState(desk.office, 'omar').card).toBeUndefined()
})
