/** One kind of event: those who listen, and the call that tells them. */
export interface Signal<T> {
  on(listener: (value: T) => void): void
  emit(value: T): void
}

export function signal<T = void>(): Signal<T> {
  const listeners = new Set<(value: T) => void>()
  return {
    on: (listener) => void listeners.add(listener),
    emit: (value) => listeners.forEach((listener) => listener(value)),
  }
}
