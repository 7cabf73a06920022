/*
 * Plays a misbehaving visitor against a running service, over the same sockets and upload address
 * that a browser uses. Each test opens a desk of its own, which gives the service's address and,
 * to the test alone, its office and clock, and then opens one or more chats there. What the
 * service does is read from the frames that come back, from the live sessions and from the folder
 * of files. Time passes only as far as a test moves the clock, so allowances and a day's wait cost
 * no real time. Waiting for a frame or a closed socket is a check in itself: if nothing comes, the
 * test fails.
 */
import { once } from 'node:events'
import { readdirSync, readFileSync } from 'node:fs'
import { request, type IncomingMessage } from 'node:http'
import { join } from 'node:path'
import sharp from 'sharp'
import { describe, expect, it, vi } from 'vitest'
import { brokenFrames } from '@/test/hostileMessages'
import { visitorLeaves } from '@/cloud/conversations/chat/visitorActions'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { fileAt } from '@/cloud/ground/files/fileAt'
import { openChat, TestPage, written } from '@/cloud/testing/openChat'
import { addVisitor } from '@/cloud/testing/visitors'
import { openDesk, upload } from '@/cloud/testing/openDesk'

describe('whoever misuses the service', () => {
  it('is cut off for broken frames, while others go on', async () => {
    const { address } = await openDesk()
    const { chat } = await openChat(address)
    // Every frame is tried twice: from a page whose chat is open, and from one that has merely
    // connected.
    for (const frame of brokenFrames) {
      const hostile = await openChat(address)
      hostile.chat.socket.send(frame)
      await once(hostile.chat.socket, 'close')
      const stranger = await TestPage.open(address)
      stranger.socket.send(frame)
      await once(stranger.socket, 'close')
    }
    // This page was open through all the broken frames, so its message coming back shows that only
    // the senders lost their lines.
    chat.send(written('still here'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
  })

  it('is refused what comes too fast', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    // The guard's shares for one visitor begin with 5 first messages and 15 others. Even taken
    // together these 20 are fewer than the 25 sent here, and the clock stands still meanwhile, so
    // nothing is regained.
    for (let i = 0; i < 25; i++) chat.send(written(`flood ${i}`))
    expect((await chat.next('refused')).code).toBe(1042)
    desk.clock.pass(1)
    chat.send(written('calm'))
    // The flood's accepted messages come back as the same kind of frame, so only the id tells that
    // this one was taken.
    await chat.next('message', ({ message }) => message.clientmsgid.startsWith('vcalm'))
  })

  it('goes on when the clock is set back', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('before'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    // Ten minutes back: the time since the last message is now negative for whatever reckons with
    // it. Neither writing nor opening another page may stall until the clock has caught up.
    desk.clock.time = new Date(desk.clock.time.getTime() - 600_000)
    chat.send(written('afterwards'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    await openChat(address)
  })

  it('cannot hold the service with pieces of a file, and leaves nothing of one that never ends', async () => {
    const { desk, address } = await openDesk()
    const { welcome } = await openChat(address)
    // Announces a length but sends no body, so that the test decides when each piece comes, if at
    // all.
    const begin = (length: number) => {
      const sending = request(`${address}visitors/files?name=a.txt`, {
        method: 'PUT',
        headers: {
          Authorization: `Bearer ${welcome.token}`,
          'Content-Type': 'application/octet-stream',
          'Content-Length': length,
        },
      })
      // Destroying a request that has no answer yet raises an error event, which would end the
      // test run if nobody listened.
      sending.on('error', () => undefined)
      return sending
    }
    const { folder } = desk.office.files
    const arriving = () => readdirSync(join(folder, 'arriving'))

    const slow = begin(600)
    // Listens before the first byte goes out, so that the answer can't be missed.
    const answer = once(slow, 'response')
    slow.write('a')
    await vi.waitUntil(() => arriving().length)
    // Answered while the rest of the file is missing.
    await openChat(address)
    // With the first byte, 1 + 300 + 299 makes the 600 announced; with fewer the service would go
    // on waiting.
    slow.write('b'.repeat(300))
    slow.end('c'.repeat(299))
    const [response] = (await answer) as [IncomingMessage]
    const { file } = JSON.parse(String((await response.toArray())[0])) as { file: string }
    expect(readFileSync(join(folder, file), 'utf8')).toBe(`a${'b'.repeat(300)}${'c'.repeat(299)}`)

    const cut = begin(600)
    cut.write('a')
    await vi.waitUntil(() => arriving().length)
    cut.destroy()
    // The folder must become empty, so this would also notice something left behind by the first,
    // completed upload.
    await vi.waitUntil(() => !arriving().length)
  })

  it('leaves room in the lists, however many come without a word', async () => {
    const { desk, address } = await openDesk()
    const { chat } = await openChat(address)
    chat.send(written('hello'))
    await chat.next('message', ({ message }) => message.side === 'visitor')
    const { office } = desk
    const [speaker] = office.chat.live.all()
    office.store.write(() => {
      visitorLeaves(office, speaker!.visitorid)
      for (let number = 0; number < 1_200; number++) {
        // Gives everyone a moment of their own, so that it is clear who came earlier.
        desk.clock.pass(0.001)
        addVisitor(desk, `silent${number}`)
        beginVisit(office, `silent${number}`)
        visitorLeaves(office, `silent${number}`)
      }
    })
    await desk.pass(1)
    // 1,201 people have been here: 200 of the silent ones are dropped and 1,000 stay, beside the
    // one who wrote. That one left before all of them, so age alone doesn't decide who goes.
    expect(office.chat.live.all()).toHaveLength(1_001)
    expect(office.chat.live.get(speaker!.visitorid)).toBeDefined()
  })

  it('loses a file that no message holds after a day', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const bring = async () => String(await upload(address, welcome.token, 'a.txt', 'hello'))
    // Name and content are the same both times; only the message sent below makes a difference
    // between the two.
    const [sent, unsent] = [await bring(), await bring()]
    const names = () => readdirSync(desk.office.files.folder).filter((name) => name.endsWith('.txt'))
    chat.send({ kind: 'send', clientmsgid: 'v-with-file', body: { form: 'file', file: sent, name: 'a.txt' } })
    await chat.next('message', ({ message }) => message.side === 'visitor')
    // A fresh file must survive for a while, since it is uploaded before the message that holds it
    // is sent.
    await desk.pass(1)
    expect(names()).toContain(unsent)
    // Together with the minute before, 1,441 minutes have passed, just over a day.
    await desk.pass(24 * 60)
    expect(names()).toEqual([sent])
  })

  it('has large pictures drawn small, and those that no window could draw not at all', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const send = async (name: string, body: BodyInit) => {
      const file = String(await upload(address, welcome.token, name, body))
      chat.send({ kind: 'send', clientmsgid: `v-picture-${name}`, body: { form: 'img', file } })
      return (await chat.next('message', ({ message }) => message.clientmsgid === `v-picture-${name}`))
        .message
    }
    const draw = (width: number, height: number) =>
      sharp({ create: { width, height, channels: 3, background: 'teal' } })
    const photo = await send('photo', new Uint8Array(await draw(3_000, 2_000).jpeg().toBuffer()))
    const { url, thumburl } = (photo as unknown as { content: Record<string, string> }).content
    expect(url).toMatch(/\.jpg$/)
    const small = sharp(fileAt(desk.office, thumburl!))
    // Both sides are divided by 6.25, so 3,000 by 2,000 keeps its proportions.
    expect(await small.metadata()).toMatchObject({ format: 'webp', width: 480, height: 320 })
    const badge = await send('badge', new Uint8Array(await draw(300, 200).png().toBuffer()))
    expect(badge).toMatchObject({ form: 'img', content: { thumburl: '' } })

    const heads = {
      png: '89504e470d0a1a0a0000000d4948445200003e8000003e800100000000',
      // Its screen has 10 points each way, its first frame 16,000.
      gif: '4749463839610a000a000000002c00000000803e803e00',
      // Its frame stands behind a mark that has no length. Whoever reads one there comes to the small frame at the end.
      jpg: `ffd8ffd0ffc00011083e803e80${'00'.repeat(65_463)}ffc0001108000a000a`,
      // Another kind, in which browsers find a picture of any size, with the signs of WebP at their places.
      avif: '0000002066747970574542505650385861766966000000000000000000000000',
    }
    for (const [name, head] of Object.entries(heads)) {
      const endless = await send(name, new Uint8Array(Buffer.from(head, 'hex')))
      // Sent as a picture, each arrives as a plain file, and its stored name has no picture's
      // ending by which a page might draw it.
      const content = { url: expect.stringMatching(/\/[0-9a-f]{32}(\.mp4)?$/) }
      expect(endless, name).toMatchObject({ form: 'file', content })
    }
  })

  it('can send only files whose content is what it may be', async () => {
    const { address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const send = (name: string, body: BodyInit) => upload(address, welcome.token, name, body)
    const png = Buffer.from('89504e470d0a1a0a0000000d49484452000000100000001008', 'hex')
    // The ending comes from the content, not from the name the visitor gave.
    expect(await send('photo.exe', png)).toMatch(/\.png$/)
    expect(await send('page.html', '<script>')).toBe(415)
    // The same content as before: a picture's name doesn't get it in.
    expect(await send('page.png', '<script>')).toBe(415)
    expect(await send('tool.txt', new Uint8Array([0x4d, 0x5a, 0, 0, 3]))).toBe(415)
    expect(await send('notes.txt', 'a, b')).toMatch(/\.txt$/)
    expect(await send('error.log', '09:12 ERROR 401')).toMatch(/\.log$/)
    // A name of the right shape isn't enough: no upload gave this one out, so the message is
    // refused.
    chat.send({
      kind: 'send',
      clientmsgid: 'v-unknown',
      body: { form: 'img', file: `${'0'.repeat(32)}.png` },
    })
    expect((await chat.next('refused')).code).toBe(1001)
  })

  it('hears why nothing comes of what they press while their address is blocked', async () => {
    const { desk, mia, address } = await openDesk()
    const { chat } = await openChat(address)
    // Start and end are the same, so the range blocks just the address this test comes from, while
    // the chat is already open.
    const ip = desk.office.chat.live.all()[0]!.ip
    await mia.call('hostPreventMalicious', 'addIpBlack', {
      ipsstart: ip,
      ipsend: ip,
      reason: '',
      expirekind: 0,
    })
    for (const frame of [
      { kind: 'choose', answer: 'Sales' },
      { kind: 'press', appid: '', place: 0, name: 'Prices' },
      { kind: 'person' },
    ] as const) {
      // One at a time, so that each refusal belongs to its own frame; a press that was silently
      // dropped would fail here.
      chat.send(frame)
      expect(await chat.next('refused')).toEqual({ kind: 'refused', code: 1020 })
    }
  })

  it('can give a file no name that makes a program of it', async () => {
    const { desk, address } = await openDesk()
    const { chat, welcome } = await openChat(address)
    const notes = String(await upload(address, welcome.token, 'notes.txt', 'MsgBox 1'))
    // It begins like a picture that is too large to be drawn.
    const script = Buffer.concat([Buffer.from('BM=1:'), Buffer.alloc(500, 'a')])
    const picture = String(await upload(address, welcome.token, 'plan.bmp', new Uint8Array(script)))
    expect(picture).toMatch(/^[0-9a-f]{32}$/)
    const named = async (clientmsgid: string, file: string, name: string) => {
      chat.send({ kind: 'send', clientmsgid, body: { form: 'file', file, name } })
      const { message } = await chat.next('message', (sent) => sent.message.clientmsgid === clientmsgid)
      return (message as { content?: { name: string } }).content?.name
    }
    expect(await named('v-named-rightly', notes, 'Notes.TXT')).toBe('Notes.TXT')
    // The mark turns round what follows it, so a reader would see "invoicesbv.pdf". It is taken
    // out, and the ending of the stored file is put behind the name.
    expect(await named('v-turned-round', notes, 'invoice\u202efdp.vbs')).toBe('invoicefdp.vbs.txt')
    expect(await named('v-large-picture', picture, 'plan.bmp')).toBe('plan.bmp')
    // The stored name has no ending to compare with: a picture's name is kept as it is, any other
    // gets a picture's ending added.
    expect(await named('v-large-program', picture, 'plan.vbs')).toBe('plan.vbs.png')
    const [omar] = desk.office.chat.live.all()
    changeVisitor(desk.office, omar!.visitorid, { nickname: 'Om\u2066ar' })
    // Nicknames lose such marks too. The session was fetched before the change, so it must be
    // changed in place.
    expect(omar!.nickname).toBe('Omar')
  })
})
