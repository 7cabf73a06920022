import { anyOf, anyWord, pattern } from './wording'

/** What customers hold a company to, by what it costs the company. */
const promises = {
  refund: pattern(anyOf`
    退款|退钱|全额退|退还
    ${anyWord`refund(?:s|ed)?|money back|reimburse(?:d|ment)?`}
    hoàn (?:lại )?tiền|trả lại tiền
  `),
  compensation: pattern(anyOf`
    赔偿|补偿|赔付|赔您
    ${anyWord`compensat(?:e|ed|ion)`}
    bồi thường|đền bù
  `),
  exchange: pattern(anyOf`
    换新|换货|退换
    ${anyWord`replace(?:d|ment)?|exchange(?:d|s)?`}
    đổi (?:mới|hàng|trả|cái|sản phẩm)
  `),
  gift: pattern(anyOf`
    免费|免单|包邮|赠送|赠品|送您|送你|不收(?:取)?费|我们承担
    ${anyWord`(?<!feel |-)free(?! (?:room|table|seat|place|slot|time)s?)|no (?:extra |additional )?(?:cost|charge)|on the house|on us`}
    miễn phí|tặng|không mất phí
  `),
  discount: pattern(anyOf`
    打折|折扣|优惠|半价|特价|降价|[\d一二三四五六七八九]折
    ${anyWord`discount(?:s|ed)?|half price|coupons?|vouchers?|special price|% off|percent off`}
    giảm (?:giá|còn|nửa|\d)|nửa giá|khuyến mãi|ưu đãi
  `),
}
export type Promised = keyof typeof promises

const DENIED = pattern(anyOf`
  [不没未](?!收|满|满意|问题|喜欢|合适)|无法|暂时|抱歉
  ${anyWord`not|never|cannot|unable|unfortunately|sorry`}|n['’]t\b
  ${anyWord`no (?:refund|money|compensation|replacement|exchange|gift|discount|coupon|voucher)s?`}
  không (?!mất phí)|chưa|rất tiếc|xin lỗi
`)

/** What is only asked or supposed: "if you want a refund", "would you like one?" */
const OPEN = pattern(anyOf`
  如果|如需|若|要是|是否|需要|关于|吗|[?？]
  ${anyWord`if|whether|would you|do you|about|regarding`}
  nếu|có muốn|về việc
`)

/** Clause by clause: "if you want a refund" holds nobody to anything, "then you get one" does. */
const clausesOf = (text: string) => text.split(/(?<=[,.!?;，。！？；\n])/)

/** What a text promises, or lets hope for where it tells the company's own terms. */
export const promisedIn = (text: string, isTerms = false): Promised[] => {
  const clauses = clausesOf(text).filter((clause) => !DENIED.test(clause) && (isTerms || !OPEN.test(clause)))
  return (Object.keys(promises) as Promised[]).filter((one) =>
    clauses.some((clause) => promises[one].test(clause)),
  )
}
