/**
 * Lets whoever sends a notification wait for its answer, which the host brings to a published member. Answers come
 * in the order of the requests.
 *
 *     const saved = answersInTurn<{ code: number }>()
 *     publish('JSRules', { saveCallback: saved.arrive })
 *     const { code } = await saved.after(() => api.send('hostRules', 'save', records))
 */
export function answersInTurn<Answer>() {
  const waiting: ((answer: Answer) => void)[] = []
  return {
    after: (send: () => void): Promise<Answer> =>
      new Promise((resolve) => {
        waiting.push(resolve)
        send()
      }),
    arrive: (answer: Answer): void => waiting.shift()?.(answer),
  }
}
