type Text = string | number | null | undefined

/** Escapes everything but letters, digits and - _ . ! ~ * ' ( ), for addresses and element attributes. */
export function urlEncode(text: Text): string {
  // Half a character has no UTF-8 form.
  return text ? encodeURIComponent(String(text).replace(/\p{Surrogate}/gu, '\ufffd')) : ''
}

export function urlDecode(text: Text): string {
  const escaped = String(text || '')
  try {
    return decodeURIComponent(escaped)
  } catch {
    return escaped.replace(/%u([\da-f]{4})|%([\da-f]{2})/gi, (_, wide, narrow) =>
      String.fromCharCode(Number.parseInt(wide ?? narrow, 16)),
    )
  }
}
