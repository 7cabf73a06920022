/** How often the service gives a sign of life on every open connection. */
export const BEAT = 5_000

/** Whoever hears nothing for so long takes the connection for dead and opens another. */
export const SILENCE = 3 * BEAT
