import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import { log } from '../log'
import { PageWindow } from './pageWindow'

it('goes on after events of another form', () => {
  vi.spyOn(log, 'error').mockImplementation(() => undefined)
  const heard: string[] = []
  const window = new PageWindow('login', () => undefined)
  window.onEvent(({ kind }) => heard.push(kind))
  const socket = new EventEmitter()
  window.attach(socket as WebSocket)
  for (const frame of ['["shell"]', '["shell",null]', '["shell",{"kind":"focus"}]'])
    socket.emit('message', frame)
  expect(heard).toEqual(['focus'])
})
