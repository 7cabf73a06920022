import { expect, it } from 'vitest'
import { startDesk } from './testing/startDesk'
import { addVisitor, openWindows, write } from './testing/visitors'

const fail = () => {
  throw new Error('odd')
}

it('hurts nobody when somebody fails who hears of a message or records it', async () => {
  const log: string[] = []
  const heard: string[] = []
  const desk = await startDesk({
    log: { error: (message) => void log.push(message) },
    area: {
      hears: { message: fail },
      records: {
        message({ store }, { visitorid }) {
          store.run(
            store.query.updateTable('visitors').set({ remark: 'lost' }).where('visitorid', '=', visitorid),
          )
          fail()
        },
      },
    },
  })
  const { events, store } = desk.office
  await openWindows(desk)
  addVisitor(desk, 'omar')
  events.on('message', ({ message }) => heard.push(message.content))
  write(desk, 'omar', 'hello')
  expect(heard).toEqual([])
  await Promise.resolve()
  expect(heard.at(-1)).toContain('hello')
  expect(new Set(log)).toEqual(new Set(['recording "message"', 'hearing of "message"']))
  expect(store.all(store.query.selectFrom('visitors').select('remark'))).toEqual([{ remark: '' }])
})

it('tells nobody of what was not stored, and records nothing of it', async () => {
  const heard: unknown[] = []
  const desk = await startDesk({
    area: {
      hears: { begun: (_, event) => void heard.push(event) },
      records: {
        begun: ({ store }) => void store.run(store.query.updateTable('company').set({ name: 'changed' })),
      },
    },
  })
  addVisitor(desk, 'omar')
  const { store } = desk.office
  const change = () => {
    write(desk, 'omar', 'hello')
    fail()
  }
  expect(() => store.write(change)).toThrow('odd')
  await Promise.resolve()
  expect(heard).toEqual([])
  expect(store.first(store.query.selectFrom('company').select('name'))).toEqual({ name: 'test' })
})
