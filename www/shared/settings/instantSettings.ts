import { ref, type Ref } from 'vue'

/**
 * Settings that are saved the moment they are changed. One that could not be stored goes back to what is kept:
 * `settings.values.value`, `settings.load(record)`, `settings.set('autologin', 1)`.
 */
export function useInstantSettings<Values extends object>(
  save: (changed: Partial<Values>) => Promise<boolean>,
) {
  const values = ref() as Ref<Values | undefined>
  let kept: Values
  const changes = new Map<keyof Values, number>()

  const show = <Key extends keyof Values>(key: Key, value: Values[Key]) =>
    (values.value = { ...values.value!, [key]: value })

  return {
    values,

    load(loaded: Values): void {
      kept = loaded
      values.value = loaded
    },

    /** Tells whether the value is stored. */
    async set<Key extends keyof Values>(key: Key, value: Values[Key]): Promise<boolean> {
      const change = (changes.get(key) ?? 0) + 1
      changes.set(key, change)
      show(key, value)
      let stored = false
      try {
        stored = await save({ [key]: value } as unknown as Partial<Values>)
      } finally {
        if (stored) kept = { ...kept, [key]: value }
        // After a quick second change its own answer decides. What was loaded meanwhile may be older than this one.
        if (changes.get(key) === change) show(key, kept[key])
      }
      return stored
    },
  }
}
