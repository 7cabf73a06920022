import { htmlEncode } from '../text/htmlEncode'

/** Stands for a value that the service fills in: a customer field, or a variable of a flow. */
export interface Chip {
  type: 'qvt-field' | 'qvt-variable'
  id: string
  /** As it was called when the chip was put there. */
  name: string
}

const colours: Record<Chip['type'], string> = {
  'qvt-field': 'color: #0fcda3; background-color: #d8f6f0;',
  'qvt-variable': 'color: #1183FE; background-color: #D8E7FF;',
}
export const chipTypes = Object.keys(colours) as Chip['type'][]
export const chipStyle = (type: Chip['type']) =>
  `display: inline-block; padding: 0 6px; border-radius: 8px; font-size: 12px; ${colours[type]}`

/** A chip as texts hold it. */
export function chipMarkup({ type, id, name }: Chip): string {
  const marks = `data-type="${type}" data-kind="qvt" data-id="${htmlEncode(id)}" data-w-e-type="${type}"`
  return `<span ${marks} contenteditable="false" style="${chipStyle(type)}">${htmlEncode(name)}</span>`
}
