/*
 * Keeps one reactive list of credentials and the operations that change it, whichever host
 * requests are passed in. Each operation sends its request through an `answersInTurn` channel and
 * waits until the matching callback delivers the host's answer. Switching and deleting change the
 * list before the answer, and a refusal reloads it; saving and resetting a secret change it only
 * after success.
 */
import { shallowReactive } from 'vue'
import type { DeveloperApp } from '@/contract/developer'
import type { Flag } from '@/contract/sharedConfig'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { storedIn } from '@/www/shared/formDialogs/openRecord'
import { showConfirm, showDone, showFailed, showSuccessTip } from '@/www/shared/prompts'

type Code = number | string
/**
 * `Number` lets a code of `'0'` count as success just like `0`.
 */
const succeeded = (code: Code) => Number(code) === 0

interface Requests<App extends DeveloperApp, Fields> {
  list: () => void
  add: (app: Fields & { state: Flag }) => void
  update: (change: Partial<Fields> & { appid: string; state?: Flag }) => void
  remove: (app: Pick<App, 'appid'>) => void
  resetSecret: (app: Pick<App, 'appid'>) => void
}

/** What the page shows until its owner asks for the whole. */
export const masked = (secret: string): string => `${secret.slice(0, 8)}*****`

/**
 * The records of a page for developers: API keys or webhooks. Both have the same operations under other names, whose
 * answers come to the `callbacks`. What a refusal left otherwise is read again.
 */
export function keepCredentials<App extends DeveloperApp, Fields extends object>(
  requests: Requests<App, Fields>,
) {
  const listed = answersInTurn<App[] | null>()
  const added = answersInTurn<[app: App | null, code: Code]>()
  const edited = answersInTurn<Code>()
  const deleted = answersInTurn<Code>()
  const reset = answersInTurn<[app: Pick<App, 'appsecret'> | null, code: Code]>()

  // `apps` is undefined until a first load succeeds, which differs from an empty list. The state
  // is shallowly reactive, so changes must assign a new array; altering a record in place would
  // not update the page.
  const state = shallowReactive({ apps: undefined as readonly App[] | undefined })
  const merge = (appid: string, fields: object) =>
    (state.apps = state.apps?.map((app) => (app.appid === appid ? { ...app, ...fields } : app)))

  async function load(): Promise<boolean> {
    // A null answer means failure: the former list stays and the result is false.
    const apps = await listed.after(requests.list)
    if (apps) state.apps = apps
    return apps !== null
  }

  // For changes already shown in the list. On failure the reload runs unawaited, and its result
  // brings back what the host holds.
  function settle(code: Code): void {
    if (succeeded(code)) return showDone()
    showFailed()
    void load()
  }

  return {
    state,
    load,

    // Loads first, so the record is looked up in fresh data; after a failed load the old list is
    // not used.
    find: async (appid: string) =>
      storedIn((await load()) ? state.apps : undefined, (app) => app.appid === appid),

    /** Adds a record, or changes a known one. */
    async save(appid: string | undefined, fields: Fields): Promise<boolean> {
      // An edit's answer is only a code, so it is paired with null to have the shape of an added
      // record's answer. A new record starts switched on.
      const [app, code] = appid
        ? [null, await edited.after(() => requests.update({ ...fields, appid }))]
        : await added.after(() => requests.add({ ...fields, state: 1 }))
      if (!succeeded(code)) {
        showFailed()
        return false
      }
      if (appid) merge(appid, fields)
      else if (app) state.apps = [...(state.apps ?? []), app]
      showDone()
      return true
    },

    async toggle({ appid, state: before }: App): Promise<void> {
      const change = { appid, state: before === 1 ? 0 : 1 } as Partial<Fields> & {
        appid: string
        state: Flag
      }
      // Shown at once: a state of 1 becomes 0 here, and anything else becomes 1, before the host
      // has agreed.
      merge(appid, change)
      settle(await edited.after(() => requests.update(change)))
    },

    remove({ appid }: App, question: string): void {
      showConfirm('', question, async () => {
        // Nothing happens until the question is confirmed; then the record leaves the list before
        // the request is sent.
        state.apps = state.apps?.filter((app) => app.appid !== appid)
        settle(await deleted.after(() => requests.remove({ appid })))
      })
    },

    resetSecret({ appid }: App, question: string, done: string): void {
      showConfirm('', question, async () => {
        const [app, code] = await reset.after(() => requests.resetSecret({ appid }))
        // Success without a record counts as failure too, since there would be no new secret to
        // show.
        if (!succeeded(code) || !app) return showFailed()
        merge(appid, { appsecret: app.appsecret })
        showSuccessTip(done)
      })
    },

    callbacks: {
      listed: listed.arrive,
      // The host passes two arguments but a channel carries one value, so they are packed into a
      // pair.
      added: (app: App | null, code: Code) => added.arrive([app, code]),
      edited: edited.arrive,
      deleted: deleted.arrive,
      reset: (app: Pick<App, 'appsecret'> | null, code: Code) => reset.arrive([app, code]),
    },
  }
}
