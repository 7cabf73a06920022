/*
 * Holds the icons for menu buttons, grouped under Chinese headings, and finds an icon's component
 * by its key. The groups are flattened once, when the module loads, into a map from key to
 * component; lookups read that map and not the groups. A new icon therefore needs its import and
 * an entry in a group, while an entry pushed into the table at run time would not be found.
 * Importing each icon by name lets a bundler leave out the rest of the library.
 */
import {
  IconAlertTriangle,
  IconAward,
  IconBook,
  IconBuilding,
  IconBuildingStore,
  IconCalendar,
  IconClipboardList,
  IconClock,
  IconConfetti,
  IconCopy,
  IconCreditCard,
  IconCrown,
  IconCurrencyDollar,
  IconFileInvoice,
  IconFileText,
  IconGift,
  IconHeadphones,
  IconHelpCircle,
  IconInfoCircle,
  IconKey,
  IconLink,
  IconList,
  IconMail,
  IconMapPin,
  IconMessageCircle,
  IconPackage,
  IconPackageOff,
  IconPalette,
  IconPercentage,
  IconPhone,
  IconQrcode,
  IconReceipt,
  IconRefresh,
  IconSearch,
  IconSettings,
  IconShare,
  IconShieldCheck,
  IconShoppingBag,
  IconShoppingCart,
  IconStar,
  IconTag,
  IconThumbUp,
  IconTicket,
  IconTool,
  IconTools,
  IconTruck,
  IconUser,
  IconUsers,
  IconWorld,
} from '@tabler/icons-vue'
import type { Component } from 'vue'

/**
 * Lookups go by `type` and give back `icon`; the title plays no part in them and can be reworded
 * freely. Renaming a `type` leaves menus that stored the old one without an icon.
 */
interface MenuIcon {
  /** What a menu stores. */
  type: string
  /**
   * Says what the icon stands for in its group, not what the picture is called: the truck reads
   * 配送, delivery. It is fixed text and doesn't follow the page's language.
   */
  title: string
  /**
   * The component itself rather than its name, so a template can draw it with `<component :is>`
   * and nothing has to be registered.
   */
  icon: Component
}

/** The icons that a button of a widget's menu can carry. */
export const svgData: { groupName: string; groupList: MenuIcon[] }[] = [
  {
    groupName: '客服咨询',
    groupList: [
      { type: 'headphones', title: '耳机', icon: IconHeadphones },
      { type: 'message-circle', title: '对话', icon: IconMessageCircle },
      { type: 'help-circle', title: '问号', icon: IconHelpCircle },
      { type: 'phone', title: '电话', icon: IconPhone },
      { type: 'mail', title: '邮件', icon: IconMail },
      { type: 'calendar', title: '预约', icon: IconCalendar },
    ],
  },
  {
    groupName: '商品购物',
    groupList: [
      { type: 'shopping-cart', title: '购物车', icon: IconShoppingCart },
      { type: 'shopping-bag', title: '商品', icon: IconShoppingBag },
      { type: 'building-store', title: '店铺', icon: IconBuildingStore },
      { type: 'tag', title: '标签', icon: IconTag },
      { type: 'ticket', title: '优惠券', icon: IconTicket },
    ],
  },
  {
    groupName: '订单物流',
    groupList: [
      { type: 'clipboard-list', title: '订单', icon: IconClipboardList },
      { type: 'truck', title: '配送', icon: IconTruck },
      { type: 'map-pin', title: '定位', icon: IconMapPin },
      { type: 'clock', title: '时效', icon: IconClock },
      { type: 'package', title: '包裹', icon: IconPackage },
    ],
  },
  {
    groupName: '支付结算',
    groupList: [
      { type: 'credit-card', title: '银行卡', icon: IconCreditCard },
      { type: 'currency-dollar', title: '金额', icon: IconCurrencyDollar },
      { type: 'receipt', title: '发票', icon: IconReceipt },
      { type: 'percentage', title: '折扣', icon: IconPercentage },
      { type: 'file-invoice', title: '收据', icon: IconFileInvoice },
    ],
  },
  {
    groupName: '售后服务',
    groupList: [
      { type: 'package-off', title: '退货', icon: IconPackageOff },
      { type: 'tool', title: '维修', icon: IconTool },
      { type: 'shield-check', title: '保障', icon: IconShieldCheck },
      { type: 'thumb-up', title: '评价', icon: IconThumbUp },
      { type: 'alert-triangle', title: '异常', icon: IconAlertTriangle },
    ],
  },
  {
    groupName: '账户权限',
    groupList: [
      { type: 'user', title: '用户', icon: IconUser },
      { type: 'settings', title: '设置', icon: IconSettings },
      { type: 'key', title: '权限', icon: IconKey },
      { type: 'users', title: '成员', icon: IconUsers },
    ],
  },
  {
    groupName: '营销会员',
    groupList: [
      { type: 'gift', title: '礼物', icon: IconGift },
      { type: 'confetti', title: '活动特效', icon: IconConfetti },
      { type: 'crown', title: '皇冠', icon: IconCrown },
      { type: 'star', title: '星级', icon: IconStar },
      { type: 'award', title: '勋章', icon: IconAward },
    ],
  },
  {
    groupName: '信息文档',
    groupList: [
      { type: 'info-circle', title: '信息', icon: IconInfoCircle },
      { type: 'list', title: '列表', icon: IconList },
      { type: 'file-text', title: '文件', icon: IconFileText },
      { type: 'book', title: '书籍', icon: IconBook },
      { type: 'link', title: '链接', icon: IconLink },
      { type: 'world', title: '多语言', icon: IconWorld },
    ],
  },
  {
    groupName: '通用操作',
    groupList: [
      { type: 'search', title: '搜索', icon: IconSearch },
      { type: 'refresh', title: '刷新', icon: IconRefresh },
      { type: 'copy', title: '复制', icon: IconCopy },
      { type: 'share', title: '分享', icon: IconShare },
      { type: 'qrcode', title: '二维码', icon: IconQrcode },
    ],
  },
  {
    groupName: '行业场景',
    groupList: [
      { type: 'building', title: '建筑', icon: IconBuilding },
      { type: 'tools', title: '工具', icon: IconTools },
      { type: 'palette', title: '设计', icon: IconPalette },
    ],
  },
]

/**
 * Flattening drops the group names: the truck's entry under 订单物流 becomes the pair 'truck' and
 * IconTruck. Keys must be unique across all groups, since a Map keeps the last pair for a key: a
 * second 'truck' further down would replace the first without an error, though the table would
 * still list both. Keys are compared exactly, so 'tool' and 'tools' are two icons, and 'Truck'
 * finds none.
 */
const icons = new Map(svgData.flatMap(({ groupList }) => groupList.map(({ type, icon }) => [type, icon])))

/** Nothing for a key that the table doesn't hold. */
export const iconFilter = (type: string): Component | undefined => icons.get(type)
