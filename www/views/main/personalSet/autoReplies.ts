/*
 * Holds the welcome message and the replies for an absent agent as two blocks that are edited and
 * saved separately. Both are loaded with one request, whose answer carries each block as JSON
 * text. Saving goes the other way: the block becomes JSON text again, stored under a parameter
 * name of its own.
 */
import { accessway } from '@/contract/enums'
import type { AwayReplies, PersonalAutoReply, WelcomeMessage } from '@/contract/personalSettings'
import { api } from '@/www/common/requests/api'
import { useEditBlock } from '@/www/shared/settings/editBlock'
import { onFirstText } from '@/www/shared/settings/firstText'
import { parseInt } from '@/www/common/util/number'
import { loadAutoReplies } from './JSPersonalSet'

export type Welcome = Required<WelcomeMessage>
export type ChannelText = Welcome['customs'][number]

/**
 * An empty record becomes an empty object, since JSON.parse would throw on it.
 */
const read = (record: string) => (record ? (JSON.parse(record) as Record<string, never>) : {})

const save = async (paramname: keyof PersonalAutoReply, value: WelcomeMessage | AwayReplies) => {
  const record = { paramname, paramvalue: JSON.stringify(value), lng: 'none' }
  return (await api.invoke('hostMain', 'updatePersonalAutoReply', [record as never])).code === 0
}

/**
 * The channel can arrive as text, such as '100', so it is made a number before it is compared.
 */
export const isWeb = (entry: ChannelText) => Number(entry.accessway) === accessway.web

const saysSomething = ({ content, customs }: Welcome) =>
  Boolean(content) || customs.some((entry) => entry.content)

/** The two blocks of replies that go out by themselves, and how both are loaded. */
export function useAutoReplies() {
  const welcome = useEditBlock<Welcome>({
    blank: { enable: 0, content: '', customs: [] },
    save(values) {
      // Channels without a text are dropped, except the web's. The block's own values are changed,
      // so they show what was sent.
      values.customs = values.customs.filter((entry) => isWeb(entry) || entry.content)
      const { customs, ...common } = values
      // Without any channel left, the record has no customs at all: a lone '105' without text
      // leaves just enable and content.
      return save('oautoreply', customs.length ? values : common)
    },
  })
  onFirstText(welcome, saysSomething, () => (welcome.values.enable = 1))

  const away = useEditBlock<AwayReplies>({
    blank: { meeting: '', dining: '', rest: '', other: '' },
    save: (values) => save('oleavereply', values),
  })

  async function load(): Promise<boolean> {
    const { code, data } = await loadAutoReplies()
    // After a failure both blocks keep what they had.
    if (code !== 0) return false
    const { enable, content = '', customs = [] } = read(data.oautoreply)
    welcome.load({ enable: parseInt(enable) === 1 ? 1 : 0, content, customs })
    // The loaded texts are laid over the present ones, so a reply missing in the record keeps its
    // value.
    away.load({ ...away.values, ...read(data.oleavereply) })
    return true
  }

  return { welcome, away, load }
}
