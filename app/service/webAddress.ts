import { ServiceError } from '@/contract/serviceError'

/** The host fetches files itself, and only from the web. */
export function requireWebAddress(address: string): void {
  if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) throw new ServiceError('param_error')
}

/** A browser saves a file later and tells nobody: one that is gone must not count as saved. */
export async function requireFile(address: string): Promise<void> {
  requireWebAddress(address)
  const { ok } = await fetch(address, { method: 'HEAD' }).catch(() => ({ ok: false }))
  if (!ok) throw new ServiceError('data_error')
}
