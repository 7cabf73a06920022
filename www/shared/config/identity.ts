/** Who uses the window, as its address says: the agent's stored choices hang on it. */
export const identity = {
  lng: 'cn',
  accountid: '0',
  operatorid: '0',
  /** Empty for the program's own service: the same numbers are somebody else at another one. */
  service: '',
}

export function readIdentity(search: string): void {
  const query = new URLSearchParams(search)
  identity.lng = query.get('lng')?.toLowerCase() || 'cn'
  identity.accountid = query.get('accountid') ?? '0'
  identity.operatorid = query.get('operatorid') ?? '0'
  identity.service = query.get('service') ?? ''
}
