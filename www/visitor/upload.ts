/** Why a file wasn't taken, as the service's own codes for other refusals. */
const codes: Record<number, number> = { 403: 1020, 413: 1016, 415: 1018, 429: 1042 }
/** What a proxy answers while the service is away. */
const AWAY = [502, 503, 504]

/** Without progress for so long the line is dead, and the next file waits. */
const PATIENCE = 30_000

/** The service has answered, and another try would end in the same way. */
export class Refusal extends Error {
  constructor(readonly code: number) {
    super(`refused: ${code}`)
  }
}

/** Brings a file to the service and gives the name under which it is kept. Fails with a `Refusal`, or as the line broke. */
export function upload(file: File, token: string, onProgress: (percent: number) => void): Promise<string> {
  return new Promise((resolve, reject) => {
    // Only this kind of request tells how far it has come.
    const request = new XMLHttpRequest()
    request.open('PUT', `visitors/files?name=${encodeURIComponent(file.name)}`)
    request.setRequestHeader('Authorization', `Bearer ${token}`)
    request.setRequestHeader('Content-Type', 'application/octet-stream')
    let patience = 0
    const wait = () => {
      clearTimeout(patience)
      patience = window.setTimeout(() => request.abort(), PATIENCE)
    }
    request.upload.addEventListener('progress', ({ loaded, total }) => {
      wait()
      onProgress(Math.floor((loaded / total) * 100))
    })
    const lost = () => reject(new Error('The connection broke'))
    request.addEventListener('error', lost)
    request.addEventListener('abort', lost)
    request.addEventListener('loadend', () => clearTimeout(patience))
    request.addEventListener('load', () => {
      if (request.status === 200) resolve((JSON.parse(request.responseText) as { file: string }).file)
      else if (AWAY.includes(request.status)) lost()
      else reject(new Refusal(codes[request.status] ?? 0))
    })
    wait()
    request.send(file)
  })
}
