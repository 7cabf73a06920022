import { statSync } from 'node:fs'
import { extname } from 'node:path'
import { contentType } from '@/contract/enums'
import type { CommonContent, MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { standsAsPicture } from '@/contract/standsAsPicture'
import type { SentBody } from '@/contract/visitorRequests'
import { pictureContent } from '@/cloud/ground/files/pictures'
import type { Office } from '../office'

type PlainBody = Exclude<SentBody, { form: 'leaveform' | 'form' }>

/** The file was looked at, not this name, which would make a program of it. Only pictures are kept without an ending. */
function named(name: string, file: string): string {
  const ending = extname(file)
  const isRight = ending ? name.toLowerCase().endsWith(ending) : standsAsPicture(name.toLowerCase())
  return isRight ? name : `${name}${ending || '.png'}`
}

interface StoredBody {
  contenttype: number
  /** As JSON text. */
  content: string
}

/** What a visitor sent, as it is stored. Files are named, never linked to: only those of the service count. */
export function sentContent({ files, address }: Office, body: PlainBody): StoredBody {
  const stored = <Form extends keyof MessageContents>(
    form: Form,
    content: MessageContents[Form] & CommonContent,
  ) => ({
    contenttype: contentType[form],
    content: JSON.stringify(content),
  })
  if (body.form === 'txt') {
    const { text, below, goesOn } = body
    return stored('txt', {
      content: text,
      ...((below || goesOn) && { extra: JSON.stringify({ below, goesOn }) }),
    })
  }

  const path = files.path(body.file)
  const length = path && statSync(path, { throwIfNoEntry: false })?.size
  if (!length) throw new ServiceError('param_error')
  const url = `${address}files/${body.file}`
  switch (body.form) {
    case 'img':
      if (!standsAsPicture(body.file)) return stored('file', { url, name: body.file, length })
      return stored('img', pictureContent(files, address, body.file))
    case 'file':
      return stored('file', { url, name: named(body.name, body.file), length })
    case 'voice':
      return stored('voice', { url, playlength: body.seconds, length })
    case 'video':
      return stored('video', { url, thumburl: '', length })
  }
}
