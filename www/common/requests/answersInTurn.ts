import { answeredRequest, onEnd, sentBy } from './requestNumbers'

interface Waiting<Answer> {
  resolve: (answer: Answer) => void
  numbers: number[]
}

/**
 * Lets whoever sends a notification wait for its answer, which the host brings to a published member. An answer goes to
 * the request whose number it carries; those without a number come in the order of the requests.
 *
 *     const saved = answersInTurn<{ code: number }>()
 *     publish('JSRules', { saveCallback: saved.arrive })
 *     const { code } = await saved.after(() => api.send('hostRules', 'save', records))
 */
export function answersInTurn<Answer>() {
  let waiting: Waiting<Answer>[] = []
  const leave = (request: Waiting<Answer>) => (waiting = waiting.filter((one) => one !== request))

  /** What was sent only later has no number here, and takes its turn among its like. */
  const answered = () => {
    const number = answeredRequest()
    if (number === undefined) return waiting[0]
    return (
      waiting.find(({ numbers }) => numbers.includes(number)) ??
      waiting.find(({ numbers }) => !numbers.length)
    )
  }

  return {
    after: (send: () => void): Promise<Answer> =>
      new Promise((resolve, reject) => {
        const request: Waiting<Answer> = { resolve, numbers: [] }
        waiting.push(request)
        request.numbers = sentBy(send)
        // One that ends without an answer must not take that of the next.
        for (const number of request.numbers)
          onEnd(number, (error) => {
            leave(request)
            if (error) reject(error)
          })
      }),
    arrive(answer: Answer): void {
      const request = answered()
      if (!request) return
      leave(request)
      request.resolve(answer)
    },
  }
}
