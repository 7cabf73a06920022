import { shallowReactive } from 'vue'
import { MOST_LINKS, type ServiceLink } from '@/contract/weChatService'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showDone, showFailed, showLoadFailed } from '@/www/shared/prompts'
import { storedTarget, targetName, type Target } from '@/www/shared/choosing/targets'

const { getLngStr } = WechatCS_MultiLang

/** What is typed of a link. */
export type TypedLink = Pick<
  ServiceLink,
  'linkname' | 'open_kfname' | 'open_kfavatar' | 'groupid' | 'operatorid'
>

type Bound = Pick<ServiceLink, 'groupid' | 'operatorid'>

/** The agent to whom a link leads, or the group where that agent is gone. */
export const boundTo = ({ groupid, operatorid }: Bound): string =>
  (operatorid && targetName({ gid: String(groupid), oid: String(operatorid) })) ||
  (groupid && targetName({ gid: String(groupid), oid: '' })) ||
  '--'

/** The same for a field that chooses them; nothing for who is gone. */
export const chosenFor = ({ groupid, operatorid }: Bound): Target[] =>
  storedTarget({ gid: groupid, oid: operatorid })

/** The links to the customer service of an enterprise. */
export function serviceLinks(appid: string) {
  const take = newestAnswer()
  const ask = () => api.invoke('hostWxKeFu', 'wxKeFuGetCustomList', { appid })
  const isDone = ({ code }: { code: number }) => Number(code) === 1

  const links = shallowReactive({
    rows: undefined as readonly ServiceLink[] | undefined,
    /** How many more there can be. */
    left: MOST_LINKS,

    async load(): Promise<boolean> {
      let loaded = false
      await take(ask(), (answer) => {
        loaded = isDone(answer)
        if (loaded) Object.assign(links, { rows: answer.Item2, left: MOST_LINKS - answer.Item1 })
        else showLoadFailed()
      })
      return loaded
    },

    async find(id: number) {
      const answer = await ask()
      return storedIn(isDone(answer) ? answer.Item2 : undefined, (link) => link.id === id)
    },

    async save(typed: TypedLink, known?: ServiceLink): Promise<boolean> {
      const link = { appid, ...typed }
      const saved = known
        ? api.invoke('hostWxKeFu', 'wxKeFuUpdCustom', { ...link, id: known.id, open_kfid: known.open_kfid })
        : api.invoke('hostWxKeFu', 'wxKeFuAddCustom', link)
      return follow(isDone(await saved))
    },

    remove({ id, open_kfid }: ServiceLink): void {
      showConfirm('', getLngStr('autoreply_57'), async () =>
        follow(isDone(await api.invoke('hostWxKeFu', 'wxKeFuDelCustom', { appid, id, open_kfid }))),
      )
    },

    /** The list follows by itself where WeChat had more. */
    async synchronise(): Promise<void> {
      if (isDone(await api.invoke('hostWxKeFu', 'wxKeFuAsycCustom', { appid }))) showDone()
      else showFailed()
    },
  })

  function follow(isStored: boolean): boolean {
    if (isStored) {
      showDone()
      void links.load()
    } else showFailed()
    return isStored
  }

  return links
}
