/** A click on a card opens it, while its buttons do what they say: `@click="pressCard($event, open)"`. */
export function pressCard({ target }: MouseEvent, open: () => unknown): void {
  if (!(target as Element).closest('button, a')) open()
}
