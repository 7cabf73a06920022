/*
 * Gives each known channel code an icon component and hands it out through one lookup. The codes
 * come from the shared enum, so no number is repeated here. A missing or unknown code ends at the
 * plain message bubble, so callers always get something to draw.
 */
import {
  IconAppWindow,
  IconBrandBaidu,
  IconBrandLine,
  IconBrandMessenger,
  IconBrandTelegram,
  IconBrandTiktok,
  IconBrandWechat,
  IconBrandWeibo,
  IconBrandWhatsapp,
  IconBuildingStore,
  IconDeviceMobile,
  IconHeadset,
  IconMessageCircle,
  IconNotebook,
  IconUsers,
  IconVideo,
  IconWorld,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { accessway as codes } from '@/contract/enums'
import type { Id } from '@/contract/sharedConfig'

/**
 * Keys are numbers and a Map converts nothing, which is why the lookup passes the id through
 * Number first.
 */
const symbols = new Map<number, Component>([
  [codes.colleague, IconUsers],
  [codes.web, IconWorld],
  [codes.mp, IconBrandWechat],
  [codes.wxopen, IconAppWindow],
  [codes.wxkefu, IconHeadset],
  [codes.wework, IconBrandWechat],
  [codes.wxshop, IconBuildingStore],
  [codes.douyin, IconBrandTiktok],
  [codes.kuaishou, IconVideo],
  [codes.xiaohongshu, IconNotebook],
  [codes.toutiaoapp, IconAppWindow],
  [codes.applet, IconAppWindow],
  [codes.app, IconDeviceMobile],
  [codes.weibo, IconBrandWeibo],
  [codes.bdbcp, IconBrandBaidu],
  [codes.messenger, IconBrandMessenger],
  [codes.whatsapp, IconBrandWhatsapp],
  [codes.line, IconBrandLine],
  [codes.telegram, IconBrandTelegram],
])

/** The icon by which a channel is known everywhere. */
export const channelSymbol = (accessway?: Id): Component =>
  symbols.get(Number(accessway)) ?? IconMessageCircle
