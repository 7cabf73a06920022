import type { MultiLanguageText } from '@/contract/visitorLanguages'

/** What several samples speak of, named once. */
const names = {
  company: ['晴川家居', 'Clearbrook Home'],
  site: ['https://qingchuan.example', 'https://clearbrook.example'],
  // Agents sign in by these names, so everybody must be able to type them.
  lin: ['林晓', 'Lucy'],
  zhao: ['赵敏', 'Megan'],
  zhou: ['周扬', 'Josh'],
  // Groups of agents.
  sales: ['售前咨询', 'Sales'],
  support: ['售后服务', 'Support'],
  abroad: ['海外客户', 'International'],
  // Tags of customers.
  interested: ['有意向', 'Interested'],
  quoted: ['已报价', 'Quoted'],
  callBack: ['待回访', 'Call back'],
  repeat: ['复购', 'Returning'],
  business: ['企业', 'Business'],
  showroom: ['门店', 'Showroom'],
  referred: ['老客推荐', 'Referral'],
  // Tags of conversations.
  quote: ['报价', 'Quote'],
  franchise: ['加盟', 'Franchise'],
  export: ['外贸', 'Export'],
  delivery: ['物流咨询', 'Delivery'],
  afterSales: ['售后', 'After-sales'],
  invoice: ['发票', 'Invoice'],
  // What visitors choose when they rate.
  quick: ['回复很快', 'Quick replies'],
  friendly: ['态度很好', 'Friendly'],
  solved: ['解决了问题', 'Problem solved'],
  slow: ['回复太慢', 'Slow replies'],
  // Templates of work orders.
  general: ['通用工单', 'General'],
  returns: ['退换货', 'Returns'],
} as const satisfies Record<string, readonly [cn: string, en: string]>

type Choose = <Value>(cn: Value, en: Value) => Value

export type SampleLanguage = 'cn' | 'en'

/** A new company's language: `t('你好', 'Hello')` is what it says, `t.lin` somebody whom it speaks of. */
export type Words = Choose & Readonly<Record<keyof typeof names, string>>

export function wordsIn(language: SampleLanguage): Words {
  const choose: Choose = (cn, en) => (language === 'cn' ? cn : en)
  const chosen = Object.entries(names).map(([name, [cn, en]]) => [name, choose<string>(cn, en)])
  return Object.assign(choose, Object.fromEntries(chosen)) as Words
}

/** What visitors read in their own language; all others get the company's. */
export const forVisitors = (t: Words, cn: string, tw: string, en: string): MultiLanguageText =>
  t<MultiLanguageText>({ default: cn, 'zh-TW': tw, en }, { default: en, 'zh-CN': cn, 'zh-TW': tw })
