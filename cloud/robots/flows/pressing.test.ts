/*
 * Plays a visitor's chat against a flow in which two menus have a button of one name, and checks
 * that each press leads on from the right menu. Both ways of setting up store the flow with
 * "Prize" and hand back a function that stores it with "Price", so the test can correct the name
 * while the chat is going on.
 */
import { expect, it } from 'vitest'
import { triggerType } from '@/contract/flows/automations'
import type { ShownBubble, ShownMessage } from '@/contract/visitorLink'
import { saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying, type TestNode } from '@/cloud/testing/automate'
import { listen, openChat } from '@/cloud/testing/openChat'
import { startShop } from '@/cloud/testing/startShop'

type Said = ShownMessage & ShownBubble
type Shop = Awaited<ReturnType<typeof startShop>>

/** Two menus whose buttons have the same name. */
const drawn = (price: string): TestNode[] => [
  ['hello', 'message', null, saying('What for?', { Sofas: 'sofas', Chairs: 'chairs' })],
  ['sofas', 'message', null, saying('Our sofas', { Colours: 'grey', [price]: '900' })],
  ['chairs', 'message', null, saying('Our chairs', { Colours: 'grey', [price]: '90' })],
  ['grey', 'message', null, saying('All are grey.')],
  ['900', 'message', null, saying('900 each.')],
  ['90', 'message', null, saying('90 each.')],
]

async function flowOf({ desk, store, robotid }: Shop) {
  const { call } = desk.as('mia')
  const write = (price: string) => {
    const nodes = drawn(price).map(([id, type, target, data]) => ({
      id,
      type,
      target,
      data: { ...data, feedbacktype: 1 },
    }))
    const start = { id: 'start', type: 'start', data: {}, target: 'hello' }
    // The start node has to be added here, since the drawn nodes don't say which of them comes
    // first.
    return { flow_info: '{}', flow_data: JSON.stringify([start, ...nodes]) }
  }
  const { id } = await call('hostRobotFlow', 'post flow/add', { name: 'Shop', ...write('Prize') })
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [], fid: id }, robotid)
  // Same id and same node ids as before: only the name of the button differs between the two
  // writes.
  return () => call('hostRobotFlow', 'post flow/update', { id, ...write('Price') })
}

async function automationOf({ desk, store }: Shop) {
  store.statement('UPDATE robots SET state = 1').run()
  const first = { type: triggerType.message, limit: 0, rule: 0, target: 'hello' } as const
  const { id } = await automate(desk, [first], drawn('Prize'))
  return async () => {
    const flow_data = store.statement('SELECT flow_data FROM flows WHERE id = ?').pluck().get(id) as string
    // Works on the stored text, so whatever ids it holds stay. With its quotes, "Prize" is found
    // only where it is a whole JSON string.
    const corrected = { id, flow_info: '{}', flow_data: flow_data.replaceAll('"Prize"', '"Price"') }
    await desk.as('mia').call('hostAutomation', 'post flow/update', corrected)
  }
}

it.each([
  ['an AI employee', flowOf],
  ['an automation', automationOf],
])(
  'knows below which message of %s a button was pressed, also after its name was corrected',
  async (_who, draw) => {
    const shop = await startShop()
    const correct = await draw(shop)
    const { chat } = await openChat(await listen(shop.desk))
    let number = 0
    const say = async (text: string, below?: Said) => {
      const clientmsgid = `pressed${++number}`
      chat.send({ kind: 'send', clientmsgid, body: { form: 'txt', text, below: below?.id } })
      // Waits for a message from the company's side, so that the answer is returned and not the
      // visitor's own text.
      const { message } = await chat.next('message', (frame) => frame.message.side === 'company')
      return message as Said
    }
    const press = async (...pressed: Parameters<typeof say>) => (await say(...pressed)).content
    await say('Hello')
    // The order counts: the menu of chairs comes last, so a press that names no message is
    // expected to mean chairs.
    const [sofas, chairs] = [await say('Sofas'), await say('Chairs')]
    const [ofSofas, ofChairs] = [{ content: '900 each.' }, { content: '90 each.' }]
    expect([await press('Prize', sofas), await press('Prize')]).toEqual([ofSofas, ofChairs])
    await correct()
    // The messages in the chat were sent with the old name, so "Prize" must still lead to 900
    // below sofas and to 90 below chairs.
    expect([await press('Prize', sofas), await press('Prize', chairs)]).toEqual([ofSofas, ofChairs])
    expect(await press('Price')).toEqual(ofChairs)
  },
)
