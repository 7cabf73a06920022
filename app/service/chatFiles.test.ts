/*
 * Plays the page of an agent: each test sends messages over the bridge, awaits the pushes that
 * answer them and compares the outcome with what the office stored. The tests rely on startChat,
 * which signs the agent in through a relay, so that they can cut or silence the line to the
 * service. Awaiting a push also fixes the order of events, since a placeholder shows that its file
 * is about to join the queue.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import type { Office } from '@/cloud/office'
import { outgoing } from '@/cloud/testing/visitors'
import { accessway, contentType, msgType } from '@/contract/enums'
import { BEAT, SILENCE } from '@/contract/heartbeat'
import type { Message } from '@/contract/message'
import type { SyncPayload } from '@/contract/session'
import { openRelay } from '../testing/relay'
import { startHost } from '../testing/startHost'

type Upload = { id: string; result?: number; maxsize?: number }

/** The service can stand on another machine. */
const AHEAD = 3_600_000

/** An agent who has opened the conversation of a visitor of the channel. */
async function startChat(channel: number) {
  const { open, request, office, program } = await startHost()
  const line = await openRelay(program.options.service)
  // The address must change before the window opens and the agent signs in, or their calls would
  // go round the relay.
  program.options.service = line.address
  const { store } = office
  store.run(
    store.query
      .insertInto('visitors')
      .values({ visitorid: 'omar', accessway: channel, nickname: 'omar' } as never),
  )
  // Only the office's clock runs an hour ahead. The host's own Date stays as it is, so mixing the
  // two shows up as an hour's difference.
  vi.spyOn(office.clock, 'now').mockImplementation(() => new Date(Date.now() + AHEAD))
  onTestFinished(() => void vi.restoreAllMocks())
  const { context, page, shell } = await open()
  await context.login(request)
  const main = page()
  main.send('hostMain', 'ready', {})
  await main.next('JSMain.ready')
  visitorWrites(office, 'omar', { contenttype: 0, content: '{"content":"hello"}', clientmsgid: 'first' })
  main.send('hostChat', 'loadConversation', 'JSChat.loadConversationCompleted', 'omar')
  await main.next('JSChat.loadConversationCompleted')

  return {
    office,
    line,
    main,
    reload: () => page(),
    closeWindow: () => shell.windows.at(-1)!.close(),
    /** Files hold their names: one that begins with `BM` is a picture. */
    paste: (...names: string[]) =>
      main.send('hostChat', 'sendPastedFile', {
        files: names.map((name) => ({ bytes: btoa(name), name, size: name.length })),
        visitorid: 'omar',
        extra: JSON.stringify({ replytype: 0, edit_msgid: 'other' }),
      }),
    next: async <Content>(entryPoint: string) =>
      (await main.next(`JSChat.${entryPoint}`))![0] as unknown as Content,
  }
}

/** The forms of what agents sent, in the order in which customers read it. */
const sentIn = ({ store }: Office) =>
  store
    .all(
      store.query
        .selectFrom('messages')
        .select('contenttype')
        .where('msgtype', '=', msgType.operatormsg)
        .orderBy('id'),
    )
    .map(({ contenttype }) => contenttype)

it('shows files at once and puts the stored messages in their place, in order', async () => {
  const { main, next, paste } = await startChat(accessway.web)
  // The last name has a picture's extension but not its bytes, so it must arrive as a plain file.
  // The first shows that an extension in capitals counts too.
  paste('BM.PNG', 'plan.pdf', 'no picture.png')
  const placeholders: Message[] = []
  while (placeholders.length < 3) placeholders.push(await next<Message>('onUploading'))
  for (const _ of placeholders) await next('onUploadCompleted')

  const stored: Message[] = []
  // A push may bring several messages or none, and the visitor's own may be among them, so the
  // loop counts what remains.
  while (stored.length < 3) {
    const { Messages = [] } = await next<SyncPayload>('syncData')
    stored.push(...Messages.filter(({ clientmsgid }) => clientmsgid !== 'first'))
  }
  expect(stored.map(({ clientmsgid }) => clientmsgid)).toEqual(placeholders.map(({ msgid }) => msgid))
  // A placeholder stamped by the host's clock and a message stamped by the office's would lie
  // 3,600,000 ms apart, twice the limit.
  expect(Math.abs(stored[0]!.createtime - placeholders[0]!.createtime)).toBeLessThan(AHEAD / 2)
  expect(stored.map(({ contenttype }) => contenttype)).toEqual([
    contentType.img,
    contentType.file,
    contentType.file,
  ])
  const content = JSON.parse(stored[1]!.content) as { url: string; extra: string }
  // The length is that of "plan.pdf", whose content is its name. The edit_msgid is gone because
  // withoutEdit sets it to undefined, which JSON.stringify leaves out.
  expect(content).toMatchObject({ name: 'plan.pdf', length: 8, extra: '{"replytype":0}' })
  expect(await (await fetch(content.url)).text()).toBe('plan.pdf')
  expect(main.pushes.some(([name]) => name === 'JSChat.onUploadFailed')).toBe(false)
})

it('tells why a file is refused, and tries others again under their id until they are cancelled', async () => {
  const { main, next, office, paste, reload } = await startChat(accessway.whatsapp)
  // The first two names have exactly 8 bytes and fit; "too large.png" has 13.
  office.uploadMaxSize = 8
  vi.spyOn(office.files, 'add').mockRejectedValueOnce(new Error('disk full'))
  paste('BM 1.png', 'plan.pdf', 'too large.png')
  const [failed, refused, large] = [
    await next<Message>('onUploading'),
    await next<Message>('onUploading'),
    await next<Message>('onUploading'),
  ]
  expect(await next<Upload>('onUploadFailed')).toMatchObject({ id: failed.msgid })
  expect(await next<Upload>('onUploadFailed')).toEqual({ id: refused.msgid, result: 1018 })
  expect(await next<Upload>('onUploadFailed')).toMatchObject({ id: large.msgid, maxsize: 8 })

  // The refused file is already forgotten, so its retry shows nothing. It is asked for first
  // because its placeholder would otherwise be the next to come.
  main.send('hostChat', 'retryUpload', refused.msgid)
  main.send('hostChat', 'retryUpload', failed.msgid)
  expect((await next<Message>('onUploading')).msgid).toBe(failed.msgid)
  expect(await next<Upload>('onUploadCompleted')).toEqual({ id: failed.msgid })

  vi.spyOn(office.files, 'add').mockRejectedValueOnce(new Error('disk full'))
  paste('lamp.png')
  const { msgid: cancelled } = await next<Message>('onUploading')
  await next('onUploadFailed')
  main.send('hostChat', 'cancelUpload', cancelled)
  // A failed file is kept for another try until it is cancelled. This retry finds nothing, so the
  // next placeholder has to be that of the sofa.
  main.send('hostChat', 'retryUpload', cancelled)
  vi.spyOn(office.files, 'add').mockRejectedValueOnce(new Error('disk full'))
  paste('sofa.png')
  const { msgid: left } = await next<Message>('onUploading')
  expect(left).not.toBe(cancelled)
  await next('onUploadFailed')
  // A new page is shown what its window still keeps, oldest first: a completed, refused or
  // cancelled file left behind would come before this one. State 3 is what a failed file shows.
  const [shown] = (await reload().next('JSChat.onUploading')) as [Message]
  expect([shown.msgid, JSON.parse(shown.content)]).toMatchObject([left, { state: 3 }])
})

it('sends what was written during a break, though the agent signed out meanwhile', async () => {
  const { main, office, line } = await startChat(accessway.web)
  line.close()
  // Skips pushes that still report a connection, so that the text is written only once the break
  // is known.
  while ((await main.next('JSMain.setConnected'))?.[0]);
  main.send('hostChat', 'sendText', outgoing('omar', 'see you tomorrow'))
  main.send('hostMain', 'logout')
  await main.closed()
  line.close(false)
  // The hub is empty once the agent is gone from the service, so the text must have arrived by
  // then.
  await vi.waitFor(() => expect(office.hub.agents.size).toBe(0), 10_000)
  const { lastmsg } = office.chat.live.get('omar') ?? {}
  expect(lastmsg).toBe('see you tomorrow')
})

it('sends what was written during a break in its order, though the window was closed meanwhile', async () => {
  const { main, next, office, line, paste, closeWindow } = await startChat(accessway.web)
  line.close()
  let isConnected = true
  while (isConnected) [isConnected] = (await main.next('JSMain.setConnected')) as [boolean]
  paste('BM.png')
  // The placeholder is pushed just before the file joins its queue, so the text that follows finds
  // the queue busy and is held behind it.
  await next('onUploading')
  main.send('hostChat', 'sendText', outgoing('omar', 'as you see'))
  paste('BM.png')
  await next('onUploading')
  closeWindow()
  line.close(false)
  await vi.waitFor(() => expect(office.hub.agents.size).toBe(0), 10_000)
  expect(sentIn(office)).toEqual([contentType.img, contentType.txt, contentType.img])
})

it('keeps the order, and soon goes on, where a line died without a word', async () => {
  // Faked before startChat, so that intervals set during the sign-in obey the test. Timeouts stay
  // real.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const { main, next, office, line, paste } = await startChat(accessway.web)
  line.silence()
  paste('BM.png')
  await next('onUploading')
  // No break is known yet, so the text goes out at once into the silent line. It still takes a
  // place behind the picture, and the next file queues behind it.
  main.send('hostChat', 'sendText', outgoing('omar', 'as you see'))
  paste('plan.pdf')
  await next('onUploading')
  line.silence(false)
  // Moves the faked intervals on by at least SILENCE, one beat at a time, so that the dead line is
  // noticed without a real wait.
  for (let time = 0; time < SILENCE; time += BEAT) vi.advanceTimersByTime(BEAT)
  await next('onUploadCompleted')
  await next('onUploadCompleted')
  expect(sentIn(office)).toEqual([contentType.img, contentType.txt, contentType.file])
}, 20_000)
