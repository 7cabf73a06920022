/*
 * Checks that a model's rewording keeps to its answer, and that its own sentences bring in no
 * figure, address or promise from nowhere. The first table joins both checks, the second tries
 * `inventsDetail` alone against a fixed source.
 */
import { expect, it } from 'vitest'
import { inventsDetail, saysTheSame } from './keepingTo'

// The second and third rows fail already because 12 is gone, whether or not the number word is
// understood; 二百九十九 passes because it is read as 299.
it.each([
  ['Delivery costs 12 euros.', 'Delivery costs just 12 euros!', true],
  ['Delivery costs 12 euros.', 'Delivery costs twenty-five euros.', false],
  ['Delivery costs 12 euros.', 'Delivery costs vingt euros.', false],
  ['满299元包邮。', '购物满二百九十九元就包邮哦！', true],
])('of %s takes %s: %s', (answer, words, isTaken) => {
  const source = { texts: [answer], heard: [] }
  expect(saysTheSame(answer, words) && !inventsDetail(words, source)).toBe(isTaken)
})

/**
 * None of these promises a refund or a discount, so a model that does has made it up.
 */
const texts = [
  '签收后 7 天内可以退货，免费上门取件。体验馆在晴川路 18 号。',
  'You can return it within 7 days, and we pick it up for free. Our showroom is at 18 Brook Street.',
  'Bạn có thể trả hàng trong 7 ngày, chúng tôi đến lấy miễn phí. Phòng trưng bày ở số 18 phố Suối.',
]

it.each([
  ['您好！签收后七天内都能退，上门取件不收费，体验馆在晴川路18号。', '我保证给您全额退款。'],
  ['关于退款，我暂时无法确定，请留下电话。', '这款灯只要四十九元。'],
  ['您说的 3 米宽的客厅放得下。', '请拨打 400-820-8820。'],
  ['如需补偿，我请同事联系您。', '请加微信 zhao_lamps88。'],
  ['Feel free to ask! Seven days, and it costs nothing to have it picked up.', 'Then you get a full refund.'],
  ['If you want a refund, please leave your number.', 'It has a discount today.'],
  ['We don’t give discounts. Is your room 3 m wide?', 'Write to boss@cheap.example.'],
  ['Chúng tôi đến lấy hàng miễn phí trong 7 ngày.', 'Tôi hứa hoàn tiền đầy đủ cho bạn.'],
  ['Tôi chưa chắc về việc hoàn tiền.', 'Chiếc đèn này chỉ 49 nghìn đồng.'],
  ['Phòng trưng bày ở phố Suối, số 18.', 'Xem cheap.example nhé.'],
])('lets a model say: %s And not: %s', (kept, invented) => {
  // The customer's 3 m may be repeated, but asking about a refund or a discount doesn't make it
  // promised: promises count only from `texts`.
  const source = { texts, heard: ['Do I get a refund or a discount? My room is 3 m wide, 客厅 3 米宽'] }
  expect([kept, invented].map((words) => inventsDetail(words, source))).toEqual([false, true])
})
