import { reactive, ref } from 'vue'
import {
  articleAddress,
  menuEvent,
  MOST_TOP,
  type FanTag,
  type MatchRule,
  type MenuModel,
} from '@/contract/officialMenus'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { api } from '@/www/common/requests/api'
import { passOutdated } from '@/www/common/requests/joined'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { showConfirm, showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { joining } from '@/www/shared/settings/joining'
import {
  completeAddresses,
  isWhole,
  pressedIn,
  readMenus,
  sameItem,
  wrongIn,
  type Menu,
  type MenuItem,
} from './items'
import { joinedMenus } from './joinedMenus'
import { publicationOf } from './publication'

const { getLngStr } = WechatOA_MultiLang
type Text = Parameters<typeof getLngStr>[0]

/** The same whatever its contents are told apart by. */
const textOf = (menus: readonly Menu[]) =>
  JSON.stringify(menus, (name, value: unknown) => (name === 'key' ? undefined : value))

const isSame = (one?: MatchRule, other?: MatchRule) =>
  one?.tag_id === other?.tag_id && one?.client_platform_type === other?.client_platform_type

/** Who sees a menu of their own, whatever is chosen for it later. */
const rulesOf = (menus: readonly Menu[]) => menus.flatMap(({ rule }) => (rule ? { ...rule } : []))

/** Tells the agent why something can't be. */
function refuse(text: Text): false {
  showErrorTip(getLngStr(text))
  return false
}

/** The menus of an official account until they are published: the default one, then those for some followers alone. */
export function customMenus(appid: string) {
  /** As they were loaded or published last. */
  const kept = ref(textOf([{ tops: [] }]))
  /** Who sees a menu of their own that this page has shown: what it no longer shows is taken from them. */
  let known: MatchRule[] = []
  /** What the service had when this page last heard of it. */
  let seen = '[]'

  const page = reactive({
    menus: [{ tops: [] }] as Menu[],
    /** The place of the one that is shown. */
    shown: 0,
    item: undefined as MenuItem | undefined,
    /** Who sees the menu shown last that isn't the default one; a new one takes over a copy of it. */
    rule: { tag_id: '', client_platform_type: '1' } as MatchRule,
    tags: [] as readonly FanTag[],
    /** The addresses of deleted articles that the menus still send. */
    gone: [] as readonly string[],
    /** The service keeps none yet: what was set on WeChat itself can be taken over. */
    isNew: false,
    busy: false,

    isChanged: () => textOf(page.menus) !== kept.value,

    /** Whether the menu shown last is one that some followers have. */
    isPublished: () => known.some((one) => isSame(one, page.rule)),

    async load(): Promise<boolean> {
      const stored = await askStored()
      if (!stored) return false
      const { list, tags, gone } = stored
      seen = JSON.stringify(list)
      const [loaded, ...others] = readMenus(list) as [Menu, ...Menu[]]
      known = rulesOf(others)
      if (page.isChanged()) join(loaded, others)
      else follow([loaded, ...others])
      Object.assign(page, { tags, gone, isNew: !list.length })
      return true
    },

    /** Whether an item sends an article that was deleted. */
    isBroken: ({ event, contents }: MenuItem): boolean =>
      event === menuEvent.message &&
      contents.some(({ material = {} }) => page.gone.includes(articleAddress(material))),

    /** Opens an item, unless the open one can't stay as it is. */
    open(item: MenuItem): void {
      if (item !== page.item && checkItem()) page.item = item
    },

    show(place: number): void {
      if (place !== page.shown && checkMenu()) turnTo(place)
    },

    add: () => void page.menus.push({ tops: [] }),

    remove(place: number): void {
      page.menus.splice(place, 1)
      if (place === page.shown) turnTo(place - 1)
      else if (place < page.shown) page.shown--
    },

    /** Takes an item away, with all above it. */
    removeItem(item: MenuItem): void {
      const menu = page.menus[page.shown]!
      menu.tops = menu.tops.filter((top) => top !== item)
      for (const top of menu.tops) top.subs = top.subs.filter((sub) => sub !== item)
      const isOpen = menu.tops.some((top) => top === page.item || top.subs.includes(page.item!))
      if (!isOpen) page.item = undefined
    },

    publish: () => showConfirm('', getLngStr('wechatoamenu_79'), () => void publish()),

    sync: () =>
      showConfirm('', getLngStr('wechatoamenu_78'), async () => {
        const isDone = await ask(() => api.invoke('hostWxMp', 'syncMenu', { appid }))
        if (isDone) await page.load()
      }),
  })

  async function askStored() {
    const answer = await api.invoke('hostWxMp', 'wechatMenuInit', { appid }).catch(() => undefined)
    return Number(answer?.code) === 1 ? answer!.data : undefined
  }

  /** What is stored comes beside what was typed before it. */
  function join(loaded: Menu, others: Menu[]): void {
    kept.value = textOf([loaded, ...others])
    const [{ tops: typed }, ...added] = page.menus as [Menu, ...Menu[]]
    const room = MOST_TOP - loaded.tops.length
    if (typed.length > room) refuse('menu_full')
    page.menus = [{ tops: [...typed.slice(0, room), ...loaded.tops] }, ...others, ...added]
    if (page.shown) page.shown += others.length
    if (typed.indexOf(page.item!) >= room) page.item = undefined
  }

  /** A colleague may have published while a form is open: it goes on with what its item is by now. */
  function follow(menus: Menu[]): void {
    putInPlace(menus)
    kept.value = textOf(page.menus)
  }

  function putInPlace(menus: Menu[]): void {
    const { tops, rule } = page.menus[page.shown]!
    const same = menus.find((menu) => isSame(menu.rule, rule))
    const item = same && page.item && sameItem(page.item, tops, same.tops)
    page.menus = menus
    turnTo(same ? menus.indexOf(same) : 0)
    page.item = item
  }

  function turnTo(place: number): void {
    page.shown = place
    page.item = undefined
    if (place) page.rule = page.menus[place]!.rule ??= { ...page.rule }
  }

  function checkItem(): boolean {
    const wrong = page.item && wrongIn(page.item)
    return wrong ? refuse(wrong) : true
  }

  function checkMenu(): boolean {
    if (!checkItem()) return false
    const menu = page.menus[page.shown]!
    // One that was added and never opened.
    if (menu.tops.some((top) => [top, ...top.subs].some(wrongIn))) return refuse('wechatoamenu_66')
    const isForAll = menu.rule && !menu.rule.tag_id && !menu.rule.client_platform_type
    return isForAll ? refuse('wechatoamenu_67') : true
  }

  /** Menus are published whole, with what a colleague has changed elsewhere in them; a question stands before the same goes. */
  const joined = joining(async () => {
    const latest = await askStored()
    if (!latest) {
      showFailed()
      return false
    }
    const list = JSON.stringify(latest.list)
    if (list === seen) return true
    const before = readMenus(JSON.parse(seen) as MenuModel[])
    const { value, clashes } = joinedMenus(page.menus, before, readMenus(latest.list))
    if (!(await mayReplace(clashes))) return false
    putInPlace(value)
    seen = list
    return true
  })

  /** The menus as they can be published; nothing where the agent has read what is missing. */
  function finished(): Menu[] | undefined {
    if (!checkMenu()) return undefined
    const filled = page.menus.filter(({ tops }) => tops.length)
    const tops = filled.flatMap((menu) => menu.tops)
    const isGap = page.menus.slice(0, filled.length).some((menu) => !menu.tops.length)
    if (isGap || tops.some((top) => !pressedIn(top).length)) return void refuse('wechatoamenu_66')
    const pressed = tops.flatMap(pressedIn)
    pressed.forEach(completeAddresses)
    const broken = pressed.find((item) => !isWhole(item))
    if (broken) return void showErrorTip(`${broken.name}: ${getLngStr('wechatoamenu_68')}`)

    const rules = filled.map(({ rule }) => rule && `${rule.tag_id} ${rule.client_platform_type}`)
    if (new Set(rules).size < rules.length) return void refuse('menu_same_rule')
    return filled
  }

  async function publish(): Promise<void> {
    if (page.busy || !finished() || !(await joined.read())) return
    await joined.store(send)
  }

  async function send(): Promise<void> {
    const filled = finished()
    if (!filled) return
    const { definitions, models } = publicationOf(appid, filled)
    const gone = known.filter((one) => !filled.some(({ rule }) => isSame(rule, one)))
    const emptied = gone.map((matchrule) => ({ button: [], matchrule }))
    const sent = textOf(page.menus)
    const isDone = await ask(() =>
      api.invoke('hostWxMp', 'setMenu', {
        interface: filled.length ? JSON.stringify([...definitions, ...emptied]) : '',
        models: filled.length ? JSON.stringify(models) : '',
        appid,
      }),
    )
    if (!isDone) return
    kept.value = sent
    known = rulesOf(filled)
    page.isNew = !filled.length
    const { list } = (await askStored()) ?? {}
    seen = JSON.stringify(list ?? [])
    const before = [...known, ...gone]
    const added = readMenus(list ?? []).filter(({ rule }) => rule && !before.some((one) => isSame(one, rule)))
    if (!page.isChanged()) showBeside(added)
  }

  /** Menus that a colleague has published for other followers stay theirs. */
  function showBeside(added: Menu[]): void {
    page.menus.push(...added)
    known.push(...rulesOf(added))
    kept.value = textOf(page.menus)
  }

  /** Tells what came of a change, one at a time. */
  async function ask(request: () => Promise<{ code: number | string }>): Promise<boolean> {
    if (page.busy) return false
    page.busy = true
    const answer = await request()
      .catch(passOutdated)
      .finally(() => (page.busy = false))
    const isDone = Number(answer?.code) === 1
    if (isDone) showDone()
    else showFailed()
    return isDone
  }

  return page
}
