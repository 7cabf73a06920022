/**
 * `@click="firstClick($event, edit)"`, for a button that makes way for another, or that does something each time: the
 * second half of a double click would press what took its place, or do it again.
 */
export function firstClick({ detail }: MouseEvent, run: () => unknown): void {
  if (detail < 2) run()
}
