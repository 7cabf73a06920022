/**
 * Takes only the answer to the newest request: `const take = newestAnswer()`, then for each request
 * `await take(api.invoke(…), (list) => show(list))`. Answers to earlier ones, and their failures, are dropped.
 */
export function newestAnswer() {
  let newest = 0
  return async <T>(answer: Promise<T>, apply: (answer: T) => void): Promise<void> => {
    const number = ++newest
    try {
      const arrived = await answer
      if (number === newest) apply(arrived)
    } catch (error) {
      if (number === newest) throw error
    }
  }
}
