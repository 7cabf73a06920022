/** The host's log: its standard error. Addresses and arguments stay out of it, since they carry secrets. */
export const log = {
  error(message: string, error?: unknown): void {
    const reason = error instanceof Error ? `: ${error.stack ?? error.message}` : ''
    console.error(message + reason)
  },
}
