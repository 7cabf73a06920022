/** True when a name holds anything but letters, digits, Chinese characters and _ ? ？ — - */
export function hasSpecialSymbol(text: string | null | undefined): boolean {
  return /[^\w\u4e00-\u9fa5?？—-]/.test(text ?? '')
}

/** Without the signs that turn the direction of reading: behind one, "fdp.vbs" stands as "sbv.pdf". */
export const withoutTurns = (name: string): string => name.replace(/[\u202a-\u202e\u2066-\u2069]/g, '')
