import { ServiceError } from '@/contract/serviceError'

/** The host fetches files itself, and only from the web. */
export function requireWebAddress(address: string): void {
  if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) throw new ServiceError('param_error')
}
