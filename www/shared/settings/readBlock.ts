import { useEditBlock, type BlockRules, type EditBlock } from './editBlock'
import { joining } from './joining'

interface ReadRules<Values> extends Omit<BlockRules<Values>, 'joined'> {
  /** Brings what is stored by now; nothing after a refusal. */
  read(): Promise<Values | undefined>
}

/** An edit block of a record that is read for it alone: `const { block, load } = useReadBlock({ blank, read, save })`. */
export function useReadBlock<Values extends object>({
  read,
  save,
  ...rules
}: ReadRules<Values>): { block: EditBlock<Values>; load: () => Promise<boolean> } {
  const joined = joining(async () => {
    const values = await read()
    if (values) block.load(values)
    return values !== undefined
  })
  const block = useEditBlock<Values>({
    ...rules,
    joined,
    async save(values) {
      const outcome = await save(values)
      if (outcome === true) await joined.read()
      return outcome
    },
  })
  return { block, load: joined.read }
}
