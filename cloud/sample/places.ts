/*
 * Two fixed locations, each in a Chinese and an American version that `t` chooses between, with
 * the same four fields so that either can take the other's place.
 */
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** Where the sample company sits, and most of its customers. */
export const ourTown = (t: Words) =>
  t(
    { country: '中国', province: '浙江', city: '杭州', iplocation: '浙江杭州' },
    { country: 'United States', province: 'Oregon', city: 'Portland', iplocation: 'Portland, OR' },
  )

export const farAway = (t: Words) =>
  t(
    { country: '中国', province: '四川', city: '成都', iplocation: '四川成都' },
    { country: 'United States', province: 'Texas', city: 'Austin', iplocation: 'Austin, TX' },
  )
