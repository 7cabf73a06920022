/*
 * Keeps the staff of one official account as a reactive list and stores changes to it. Views read
 * `rows` and `left`, which `load` fills; saving and removing both end in `tell`, which reports the
 * result and loads the list anew after a success.
 */
import { shallowReactive } from 'vue'
import { MOST_STAFF, type OAStaffRecord } from '@/contract/officialStaff'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { JSConfig } from '@/www/shared/config/config'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'

type Typed = Pick<OAStaffRecord, 'kf_headimgurl' | 'kf_nick'> & { operatorid: string }

/** Under whose names the followers of an official account hear from agents. */
export function accountStaff(appid: string) {
  const take = newestAnswer()
  const ask = () => api.invoke('hostWxMp', 'wechatGetCustom', { appid })

  // `rows` is undefined until a first load succeeds, which differs from an empty list.
  const staff = shallowReactive({
    rows: undefined as readonly OAStaffRecord[] | undefined,
    /** How many more there can be. */
    left: MOST_STAFF,

    async load(): Promise<boolean> {
      let loaded = false
      // `loaded` is set inside the callback only, so an answer that `take` doesn't pass on leaves
      // it false.
      await take(ask(), ({ code, Item1, Item2 }) => {
        loaded = Number(code) === 1
        // Both values change together, through the reactive object so that views follow. With 3
        // records `left` is MOST_STAFF - 3. After a refusal the old rows stay.
        if (loaded) Object.assign(staff, { rows: Item2, left: MOST_STAFF - Item1 })
      })
      return loaded
    },

    // Asks the host afresh instead of searching `rows`, so it works before any load.
    async find(id: OAStaffRecord['id']) {
      const { code, Item2 } = await ask()
      return storedIn(Number(code) === 1 ? Item2 : undefined, (record) => record.id === id)
    },

    async save(typed: Typed, record?: OAStaffRecord): Promise<boolean> {
      const fields = { appid, ...typed }
      // A known record is changed under its own id and `kf_account`, which the typed fields don't
      // contain.
      const { code } = record
        ? await api.invoke('hostWxMp', 'wechatUpdCustom', {
            ...fields,
            id: String(record.id),
            kf_account: record.kf_account,
          })
        : await api.invoke('hostWxMp', 'wechatAddCustom', fields)
      return tell(Number(code) === 1)
    },

    remove({ id, kf_account }: OAStaffRecord): void {
      showConfirm('', Channels_MultiLang.getLngStr('del_tip1'), async () => {
        const { code } = await api.invoke('hostWxMp', 'wechatDelCustom', { appid, id, kf_account })
        tell(Number(code) === 1)
      })
    },
  })

  function tell(isDone: boolean): boolean {
    if (!isDone) showFailed()
    else {
      showDone()
      // Not awaited, so the form gets its answer without waiting for the list.
      void staff.load()
    }
    return isDone
  }

  return staff
}

/** The address of a stored picture. */
export const pictureOf = (name: string): string =>
  name && `${JSConfig.ServerURL}Account/${JSConfig.AccountID}/material/image/${name}`
