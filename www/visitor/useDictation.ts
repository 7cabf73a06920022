import { onUnmounted, ref } from 'vue'

/** Browsers that write down what is said do it under one of two names; types for it don't come with the language. */
interface Recognition extends EventTarget {
  lang: string
  continuous: boolean
  start(): void
  stop(): void
}

interface Understood extends Event {
  resultIndex: number
  results: ArrayLike<ArrayLike<{ transcript: string }> & { isFinal: boolean }>
}

const names = ['SpeechRecognition', 'webkitSpeechRecognition']
const found = names.map((name) => (globalThis as Record<string, unknown>)[name]).find(Boolean) as
  (new () => Recognition) | undefined

/** Nothing was said, or the visitor ended it. */
const harmless = ['no-speech', 'aborted']

/** Lets the visitor speak instead of typing; each part that is understood comes to `write`. */
export function useDictation(write: (said: string) => void, fail: () => void) {
  const isDictating = ref(false)
  let recognition: Recognition | undefined

  function begin(): void {
    recognition = new found!()
    recognition.lang = document.documentElement.lang
    recognition.continuous = true
    recognition.addEventListener('result', (event) => {
      const { resultIndex, results } = event as Understood
      for (const result of Array.from(results).slice(resultIndex)) {
        if (result.isFinal) write(result[0]!.transcript)
      }
    })
    recognition.addEventListener('error', (event) => {
      if (!harmless.includes((event as Event & { error: string }).error)) fail()
    })
    recognition.addEventListener('end', () => (isDictating.value = false))
    recognition.start()
    isDictating.value = true
  }

  onUnmounted(() => recognition?.stop())
  return {
    canDictate: found !== undefined,
    isDictating,
    toggleDictation: (): void => (isDictating.value ? recognition?.stop() : begin()),
  }
}
