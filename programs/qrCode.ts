import { toDataURL } from 'qrcode'

/** A text as a QR code: the address of a PNG picture that holds it whole, `size` pixels wide. */
export const qrCode = (text: string, size: number): Promise<string> =>
  toDataURL(text, { width: size, margin: 2 })
