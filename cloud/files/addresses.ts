import type { Office } from '../office'

/** Stands for the service's own address, which may be another one after the next start. */
const OWN = '{service}files/'
const named = '(?=[0-9a-f]{32})'

/** A content as it is stored, whatever it is that holds addresses of the service's files. */
export const withoutAddress = ({ address }: Pick<Office, 'address'>, content: string): string =>
  content.replaceAll(`${address}files/`, OWN)

export const withAddress = ({ address }: Pick<Office, 'address'>, content: string): string =>
  content.replace(new RegExp(OWN + named, 'g'), `${address}files/`)
