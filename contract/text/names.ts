/** True when a name holds anything but letters, digits, Chinese characters and _ ? ？ — - */
export function hasSpecialSymbol(text: string | null | undefined): boolean {
  return /[^\w\u4e00-\u9fa5?？—-]/.test(text ?? '')
}
