import {
  IconArmchair,
  IconBarcode,
  IconBasket,
  IconBolt,
  IconBrandBaidu,
  IconBrandGoogle,
  IconBuildingStore,
  IconGift,
  IconLanguage,
  IconMessageChatbot,
  IconPackage,
  IconPlugConnected,
  IconRoute,
  IconShip,
  IconShirt,
  IconShoppingBag,
  IconShoppingCart,
  IconSparkles,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { appType } from '@/contract/appStore'
import { AppCenter_MultiLang } from '@/www/i18n/main/channels/appCenter'

type Text = Parameters<typeof AppCenter_MultiLang.getLngStr>[0]

/** A tool or platform that the app center offers. */
export interface Tool {
  key: string
  title: string
  tip: string
  developer: string
  /** A value of `appType`; platforms have none. */
  apptype?: number
  /** Which tool of its type; the service's own assistant has none, and needs no account. */
  subtype?: number
  /** The page of a platform where companies connect it. */
  url?: string
}

const text = AppCenter_MultiLang.getLngStr

/** By the key of each tool: its sign, and the hue by which it is found again among the others. */
const signs: Record<string, [sign: Component, hue: number]> = {
  customagent: [IconPlugConnected, 175],
  coze: [IconMessageChatbot, 245],
  FastGPT: [IconBolt, 220],
  Dify: [IconRoute, 265],
  quorvantaAI: [IconSparkles, 175],
  baidu: [IconBrandBaidu, 230],
  google: [IconBrandGoogle, 140],
  deepL: [IconLanguage, 205],
  ShopLazza: [IconShoppingBag, 15],
  SHOPLINE: [IconShoppingCart, 215],
  BigCommerce: [IconBuildingStore, 285],
  Shopify: [IconBasket, 95],
  SHOPYY: [IconShirt, 335],
  UEESHOP: [IconGift, 355],
  Shoptop: [IconBarcode, 40],
  LeadongShop: [IconShip, 195],
  SHOPOEM: [IconPackage, 30],
  BeikeShop: [IconArmchair, 160],
}

export const signOf = (key: string) => {
  const [sign, hue] = signs[key]!
  return { sign, hue }
}

const tool = (
  apptype: number,
  key: string,
  title: Text | '',
  tip: Text,
  developer: string,
  subtype?: number,
): Tool => ({
  key,
  title: title ? text(title) : key,
  tip: text(tip),
  developer,
  apptype,
  subtype,
})

export const aiTools = (): Tool[] => [
  tool(appType.ai, 'customagent', 'customagent', 'customagent_tip', 'Quorvanta', 0),
  tool(appType.ai, 'coze', 'coze', 'coze_tip', text('by_coze'), 1),
  tool(appType.ai, 'FastGPT', '', 'fastgpt_tip', text('by_fastgpt'), 2),
  tool(appType.ai, 'Dify', '', 'dify_tip', text('by_dify'), 3),
]

export const translationTools = (): Tool[] => [
  tool(appType.translation, 'quorvantaAI', 'system', 'system_tip', 'Quorvanta'),
  tool(appType.translation, 'baidu', 'baidu', 'baidu_tip', text('by_baidu'), 0),
  tool(appType.translation, 'google', 'google', 'google_tip', text('by_google'), 1),
  tool(appType.translation, 'deepL', 'deepL', 'deepL_tip', 'Deepl', 2),
]

/** The e-commerce platforms, with the address of each one's listing where there is one. */
const platforms: Record<string, string> = {
  ShopLazza: '',
  SHOPLINE: '',
  BigCommerce: '',
  Shopify: '',
  SHOPYY: '',
  UEESHOP: '',
  Shoptop: '',
  LeadongShop: '',
  SHOPOEM: '',
  BeikeShop: '',
}

export const commerceTools = (): Tool[] =>
  Object.entries(platforms).map(([name, url]) => ({
    key: name,
    title: name,
    tip: text('commerce_tip', name),
    developer: name,
    url,
  }))
