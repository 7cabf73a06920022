/**
 * `@click="firstClick($event, edit)"`, for a button that makes way for another: the second half of a double click
 * would press what took its place.
 */
export function firstClick({ detail }: MouseEvent, run: () => unknown): void {
  if (detail < 2) run()
}
