/*
 * Stores a message under one address, moves the same store to another, and reads the message back
 * through the agent's own call.
 */
import { expect, it } from 'vitest'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { followAddress } from './movedFiles'

it('finds the files and articles of stored messages after a start at another address', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  const mia = desk.as('mia')
  const picture = (folder: string) =>
    JSON.stringify({ url: `${folder}files/a.png`, thumburl: `${folder}articles/k/1` })
  const message = { ...outgoing('omar', ''), contenttype: 1 as const, content: picture(desk.office.address) }
  await mia.call('hostChat', 'sendMsg', message)

  // Only the address differs. The store must already hold a note of the first one, or
  // `followAddress` would write the new one and replace nothing.
  followAddress({ ...desk.office, address: 'http://127.0.0.1:2/' })
  const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
  expect(Messages.at(-1)?.content).toBe(picture('http://127.0.0.1:2/'))
})
