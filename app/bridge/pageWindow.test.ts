/*
 * Tests how a window queues frames and hears events, with emitters in place of sockets that have
 * just what `PageWindow` uses.
 */
import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import { log } from '../log'
import { PageWindow } from './pageWindow'

it('keeps what is sent while the line is down or being closed', () => {
  const window = new PageWindow('main', () => undefined)
  const openLine = () => {
    const got: string[] = []
    const socket = Object.assign(new EventEmitter(), {
      OPEN: 1,
      readyState: 1,
      send: (frame: string) => void got.push(frame),
    })
    window.attach(socket as unknown as WebSocket, true)
    return { socket, got }
  }
  const { socket, got } = openLine()
  // 2 is a socket's closing state: it is still attached but no longer open, so the frame has to
  // wait instead of being lost.
  socket.readyState = 2
  window.answer(['answer', 1, 'closing'])
  socket.emit('close')
  window.answer(['answer', 2, 'closed'])
  expect(got).toEqual([])
  expect(openLine().got).toEqual(['["answer",1,"closing"]', '["answer",2,"closed"]'])
})

it('goes on after events of another form', () => {
  vi.spyOn(log, 'error').mockImplementation(() => undefined)
  const heard: string[] = []
  const window = new PageWindow('login', () => undefined)
  window.onEvent(({ kind }) => heard.push(kind))
  const socket = new EventEmitter()
  window.attach(socket as WebSocket)
  // The first two carry no event to take `kind` from, so the listener throws; it must stay
  // registered to hear the third.
  for (const frame of ['["shell"]', '["shell",null]', '["shell",{"kind":"focus"}]'])
    socket.emit('message', frame)
  expect(heard).toEqual(['focus'])
})
