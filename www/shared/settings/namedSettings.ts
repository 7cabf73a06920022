import type { Id } from '@/contract/sharedConfig'
import {
  settingIn,
  settingRecord,
  type SettingName,
  type SettingValue,
  type SystemSettingRecord,
} from '@/contract/settings'
import { api } from '@/www/common/requests/api'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showDone, showFailed } from '@/www/shared/prompts'
import { useEditBlock, type BlockRules as EditRules, type EditBlock, type Refusal } from './editBlock'
import { joining } from './joining'
import { mergedEdit, type Together } from './mergedEdit'
import { useInstantSettings } from './instantSettings'
import { onSavedElsewhere } from './savedElsewhere'

type Value<Name extends SettingName> = NonNullable<SettingValue<Name>>
type Values<Name extends SettingName> = { [One in Name]: Value<One> }
type Records = SystemSettingRecord[]

/** The operations that a page's host object has for its settings; nothing or false after a refusal. */
interface Service {
  read?: (wanted: { paramname: SettingName; op?: Id }[]) => Promise<Records | undefined>
  save?: (record: Records[number]) => Promise<boolean>
  /** Stores all settings of a block or none; without it they are saved one after the other. */
  saveAll?: (records: Records) => Promise<boolean>
  /** Whose settings they are, where they aren't the company's. */
  owner?: Id
  /** Tells whether one that is saved at once is stored. */
  tell?: (isStored: boolean) => void
}

interface BlockRules<Edited> extends Pick<EditRules<Edited>, 'check' | 'limits' | 'together' | 'shown'> {
  /** What is stored of the edited values, such as texts without their empty languages; `kept` is what was stored before. */
  finish?: (values: Edited, kept: Edited) => Edited
  /** What shows for a setting without a default until one is saved. */
  blank?: Edited
}

const service: Required<Pick<Service, 'read' | 'save'>> = {
  async read(wanted) {
    const { code, data } = await api.invoke('hostMain', 'getSystemSettings', wanted)
    return code === 0 ? data.data : undefined
  },
  save: async (record) => (await api.invoke('hostMain', 'saveSettingWith', record as never)).code === 0,
}

/**
 * The settings of a page by their declared names; `load` reads all that are named here.
 *
 *     const settings = useNamedSettings()
 *     const recall = settings.block('cmundo')                         // <EditBlock :block="recall"> … recall.values.timespan
 *     const words = settings.blockOf(['sensvenable', 'sensoenable'])  // … words.values.sensvenable
 *     const { values, set } = settings.instant(['cmpredict'])         // saved at once: set('cmpredict', 1)
 *     <SectionPage :title :load="settings.load">
 */
export function useNamedSettings({
  read = service.read,
  save = service.save,
  saveAll,
  owner,
  tell = (isStored) => (isStored ? showDone() : showFailed()),
}: Service = {}) {
  const op = owner === undefined ? {} : { op: owner }
  const wanted = new Set<SettingName>()
  const readers: ((records: Records) => void)[] = []

  function onLoad(names: readonly SettingName[], reader: (records: Records) => void) {
    for (const name of names) wanted.add(name)
    readers.push(reader)
  }

  const valuesIn = <Name extends SettingName>(records: Records, names: readonly Name[]) =>
    Object.fromEntries(names.map((name) => [name, settingIn(records, name)])) as Values<Name>

  const recordOf = (name: SettingName, value: unknown) => ({
    ...settingRecord(name as 'cmundo', value as Value<'cmundo'>),
    ...op,
  })

  /** A block whose fields hold what `gather` makes of the settings, and `valueOf` takes apart again. */
  function editBlock<Edited extends object>(
    names: readonly SettingName[],
    gather: (records: Records) => Edited,
    valueOf: (edited: Edited, name: SettingName) => unknown,
    { finish, ...rules }: BlockRules<Edited>,
  ): EditBlock<Edited> {
    let stored: Records = []
    const block = useEditBlock<Edited>({
      ...rules,
      blank: gather([]),
      joined,
      async save(values) {
        if (finish) Object.assign(values, finish(values, gather(stored)))
        if (saveAll) return saveAll(names.map((name) => recordOf(name, valueOf(values, name))))
        for (const name of names) {
          const value = valueOf(values, name)
          if (JSON.stringify(value) === JSON.stringify(settingIn(stored, name))) continue
          const record = recordOf(name, value)
          if (!(await save(record))) return false
          stored = [...stored.filter(({ paramname }) => paramname !== name), record]
        }
        return true
      },
    })
    onLoad(names, (records) => {
      stored = records
      block.load(gather(records))
    })
    return block
  }

  const joined = joining(async () => {
    const records = await read([...wanted].map((paramname) => ({ paramname, ...op })))
    if (records) for (const reader of readers) reader(records)
    return records !== undefined
  })

  let isLoaded = false
  onSavedElsewhere((isSaved) => {
    if (isLoaded && [...wanted].some(isSaved)) void joined.read()
  })

  return {
    /** An edit block for a setting that is a record. */
    block<const Name extends SettingName>(name: Name, rules: BlockRules<Value<Name> & object> = {}) {
      type Edited = Value<Name> & object
      const gather = (records: Records) => (settingIn(records, name) ?? rules.blank) as Edited
      return editBlock<Edited>([name], gather, (edited) => edited, rules)
    },

    /** An edit block whose fields hold the setting in another form than the stored one. */
    blockAs<const Name extends SettingName, Edited extends object>(
      name: Name,
      {
        open,
        store,
        check,
        together,
      }: {
        open: (value: Value<Name>) => Edited
        store: (edited: Edited) => Value<Name>
        check?: (edited: Edited) => Refusal | undefined
        together?: Together<Edited>
      },
    ) {
      const gather = (records: Records) => open(settingIn(records, name) as Value<Name>)
      return editBlock<Edited>([name], gather, store, { check, together })
    },

    /** An edit block for several settings, or for one that is no record. */
    blockOf<const Name extends SettingName>(names: readonly Name[], rules: BlockRules<Values<Name>> = {}) {
      const gather = (records: Records) => ({ ...rules.blank, ...valuesIn(records, names) })
      return editBlock<Values<Name>>(names, gather, (edited, name) => edited[name as Name], rules)
    },

    /** Settings that are saved the moment they are changed. */
    instant<const Name extends SettingName>(names: readonly Name[]) {
      const { values, load, set } = useInstantSettings<Values<Name>>(async (changed) => {
        const [name, value] = Object.entries(changed)[0]!
        const stored = await save(recordOf(name as Name, value))
        tell(stored)
        return stored
      })
      onLoad(names, (records) => load(valuesIn(records, names)))
      return {
        values,
        /** Tells whether it is stored. Where a colleague was faster, lists come to hold what both changed. */
        set<One extends Name>(name: One, value: Value<One>): Promise<boolean> {
          const now = () => ({ [name]: values.value![name] })
          const before = now()
          return joined.store(async () => {
            const merged = mergedEdit({ [name]: value }, before, now())
            if (merged.clashes && !(await mayReplace(true))) return false
            return set(name, merged.value[name] as Value<One>)
          })
        },
      }
    },

    async load(): Promise<boolean> {
      isLoaded = await joined.read()
      return isLoaded
    },
  }
}
