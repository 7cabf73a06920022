/** A new message id: 12 digits, the first a 6. */
export function getGuid(): string {
  return `6${String(Math.floor(Math.random() * 1e11)).padStart(11, '0')}`
}
