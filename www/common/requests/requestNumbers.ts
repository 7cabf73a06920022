/**
 * Notifications have no result of their own: their answers call a published member, which tells nothing of the request.
 * The link says here which numbers it sends and which it answers, so that an answer finds its request.
 */
let sending: number[] | undefined
let answering: number | undefined
const endings = new Map<number, (error?: Error) => void>()

/** The numbers of the requests that go out while `send` runs; none where it sends later. */
export function sentBy(send: () => void): number[] {
  const before = sending
  const numbers: number[] = (sending = [])
  try {
    send()
  } finally {
    sending = before
  }
  return numbers
}

export const noteSent = (number: number): void => void sending?.push(number)

/** Calls the member that takes the answer, if there is one, and ends the request, perhaps with an error. */
export function answerTo(number: number, call?: () => void, error?: Error): void {
  answering = number
  try {
    call?.()
  } finally {
    answering = undefined
    endings.get(number)?.(error)
    endings.delete(number)
  }
}

/** The request whose answer is being taken; hosts that don't number them leave it open. */
export const answeredRequest = (): number | undefined => answering

/**
 * Sends what has no answer of its own. What is asked for behind it is answered later: once that is there, `check()` throws
 * if the service has refused what was sent.
 *
 *     const check = sentAlone(() => api.send('hostRules', 'save', rules))
 *     const stored = await askStored()
 *     check()
 */
export function sentAlone(send: () => void): () => void {
  let refusal: Error | undefined
  const numbers = sentBy(send)
  for (const number of numbers) onEnd(number, (error) => (refusal = error))
  return () => {
    for (const number of numbers) endings.delete(number)
    if (refusal) throw refusal
  }
}

export const onEnd = (number: number, listener: (error?: Error) => void): void =>
  void endings.set(number, listener)
