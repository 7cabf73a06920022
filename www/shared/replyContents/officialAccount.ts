/*
 * Lays down what a reply of an official account is made of, for storing it and for the screens
 * that edit it. One half turns contents into stored records and back, with a code for each kind;
 * the other lists the same six kinds with their words, choosers and link dialogs. Both take the
 * codes of materials from `materialType`, so what is chosen as a picture is also stored as one. A
 * kind that was offered here without a code there would be written without a `contenttype` and
 * dropped on reading.
 */
import { IconAppWindow, IconKey, IconLink } from '@tabler/icons-vue'
import { materialType } from '@/contract/materials'
import { keywordLink, programLink } from '@/contract/replyLinks'
import { WechatOA_MultiLang } from '@/www/i18n/main/channels/wechatoa'
import { chooseMaterial } from '@/www/shared/materials/chooseMaterial'
import {
  storedContents,
  typedWebLink,
  type ContentKind,
  type LinkTool,
  type Material,
  type OfferedKind,
} from './contents'

/**
 * Taken off its object, so it is called without a `this` here.
 */
const { getLngStr } = WechatOA_MultiLang

/** What an official account stores of a reply, in its rules and in its menus. */
export const accountContents = storedContents({
  text: 0,
  picture: materialType.picture,
  audio: materialType.audio,
  video: materialType.video,
  article: materialType.article,
  card: materialType.card,
})

/** The links that a text on WeChat can hold. What is typed for one stays for the next, wherever it goes. */
function linkTools(): LinkTool[] {
  // Shared by the web link and the keyword link, which spread it and set their own `most`: 50 and
  // 200.
  const text = {
    label: getLngStr('wechatoamenu_43'),
    placeholder: getLngStr('wechatoamenu_55'),
    missing: getLngStr('wechatoamenu_73'),
  }
  // The order of `fields` is that of `typed`, which is handed to `link` argument by argument:
  // moving a field means changing `link` too. Each call makes new `typed` arrays, so a second list
  // of offers begins with empty fields.
  return [
    {
      name: getLngStr('wechatoamenu_69'),
      icon: IconLink,
      title: getLngStr('wechatoamenu_42'),
      fields: [
        { ...text, most: 50 },
        {
          label: getLngStr('wechatoamenu_44'),
          placeholder: 'https://',
          most: 200,
          missing: getLngStr('wechatoamenu_74'),
        },
      ],
      typed: [],
      link: typedWebLink,
    },
    {
      name: getLngStr('wechatoamenu_15'),
      icon: IconAppWindow,
      title: getLngStr('wechatoamenu_15'),
      fields: [
        {
          label: getLngStr('appletappid'),
          placeholder: getLngStr('appletid_tip'),
          most: 30,
          missing: getLngStr('wechatoamenu_76'),
        },
        {
          label: getLngStr('wechatoamenu_45'),
          placeholder: getLngStr('wechatoamenu_56'),
          most: 30,
          missing: getLngStr('wechatoamenu_77'),
        },
        {
          label: getLngStr('applet_path'),
          placeholder: getLngStr('appletpath_tip'),
          most: 200,
          missing: getLngStr('appletpath_tip_1'),
        },
      ],
      typed: [],
      // The dialog asks for the appid first, but `programLink` takes the title first: typed as
      // 'id1', 'Shop', 'a/b', it becomes `programLink('Shop', 'id1', 'a/b')`.
      link: (appid, title, path) => programLink(title, appid, path),
    },
    {
      name: getLngStr('wechatoamenu_46'),
      icon: IconKey,
      title: getLngStr('wechatoamenu_46'),
      fields: [
        { ...text, most: 200 },
        {
          label: getLngStr('wechatoamenu_47'),
          placeholder: getLngStr('wechatoamenu_57'),
          most: 50,
          missing: getLngStr('wechatoamenu_75'),
        },
      ],
      typed: [],
      link: keywordLink,
    },
  ]
}

/**
 * What the replies of an official account can be made of, in the order of its menus; all but texts comes from the
 * account's materials. `const offers = accountOffers(useOpenAccount().appid)` once for a page.
 */
export function accountOffers(appid: string): OfferedKind[] {
  const again = getLngStr('reselect')
  // Binds account and type now, but calls the chooser only when the agent asks for it.
  const from = (type: Parameters<typeof chooseMaterial>[1]) => async (): Promise<Material | undefined> =>
    (await chooseMaterial(appid, type)) as Material | undefined
  // `kind` must also be a key of `materialType`, so a marketing card such as `tool0` is refused by
  // the type check instead of reaching the chooser without a type.
  const offer = (
    kind: ContentKind & keyof typeof materialType,
    name: string,
    pick: string,
    missing: string,
  ) => ({
    kind,
    name,
    pick,
    missing,
    again,
    choose: from(materialType[kind]),
  })
  // Only the text has no `choose`: it is written in place, as markup because `plain` isn't set.
  return [
    {
      kind: 'text',
      name: getLngStr('wechatoamenu_17'),
      missing: getLngStr('content_tip'),
      links: linkTools(),
    },
    offer('picture', getLngStr('wechatoa_31'), getLngStr('wechatoa_84'), getLngStr('selectpic_tip')),
    {
      ...offer(
        'article',
        getLngStr('wechatoamenu_18'),
        getLngStr('wechatoamenu_70'),
        getLngStr('selectimg_tip'),
      ),
      untitled: getLngStr('untitled'),
    },
    offer('audio', getLngStr('wechatoa_32'), getLngStr('wechatoamenu_71'), getLngStr('selectaudio_tip')),
    offer('video', getLngStr('wechatoa_33'), getLngStr('wechatoamenu_72'), getLngStr('selectvideo_tip')),
    {
      ...offer(
        'card',
        getLngStr('wechatoa_34'),
        getLngStr('wechatoamenu_40'),
        getLngStr('selectappletcard_tip'),
      ),
      mark: getLngStr('applet'),
    },
  ]
}
