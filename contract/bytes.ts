const CHUNK = 0x8000

/** Lets `JSON.stringify` write the bytes of files as base64 text; the operations that take them read it again. */
export function bytesAsText(_key: string, value: unknown): unknown {
  if (!(value instanceof Uint8Array)) return value
  let text = ''
  for (let start = 0; start < value.length; start += CHUNK)
    text += String.fromCharCode(...value.subarray(start, start + CHUNK))
  return btoa(text)
}
