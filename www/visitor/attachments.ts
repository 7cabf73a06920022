/*
 * Turns a file or a recording into an outbox entry: the file itself, a message to show at once
 * from a local object URL, and `body`, which builds the request once the stored name is known.
 */
import { standsAsPicture } from '@/contract/standsAsPicture'
import type { SentBody } from '@/contract/visitorRequests'
import type { Attachment } from './outbox'

const pictures = ['image/png', 'image/jpeg', 'image/gif', 'image/webp', 'image/bmp']

/** A chosen or pasted file as the message it becomes. */
export function attachmentOf(file: File): Attachment {
  const url = URL.createObjectURL(file)
  const { name, size } = file
  // Cuts from the front, so the extension of a long name survives.
  const asFile = (stored: string): SentBody => ({ form: 'file', file: stored, name: name.slice(-255) })
  // Other image types, such as SVG, go as plain files.
  if (pictures.includes(file.type)) {
    return {
      file,
      shown: { form: 'img', content: { url, thumburl: '' } },
      // Shown as a picture, it may still be sent as a file, depending on the stored name.
      body: (stored) => (standsAsPicture(stored) ? { form: 'img', file: stored } : asFile(stored)),
    }
  }
  if (file.type.startsWith('video/')) {
    return {
      file,
      shown: { form: 'video', content: { url, thumburl: '' } },
      body: (stored) => ({ form: 'video', file: stored }),
    }
  }
  return {
    file,
    shown: { form: 'file', content: { url, name, length: size } },
    body: asFile,
  }
}

export function voiceOf(sound: Blob, seconds: number): Attachment {
  return {
    file: new File([sound], 'voice', { type: sound.type }),
    shown: { form: 'voice', content: { url: URL.createObjectURL(sound), playlength: seconds } },
    body: (stored) => ({ form: 'voice', file: stored, seconds }),
  }
}
