import type { platformCopies } from '@/contract/platforms'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { copyDrafts, copyPublished } from './copyArticles'
import { answers } from '../../area'
import { accountOf } from '../accounts/accounts'
import type { JobKind } from '@/cloud/ground/jobs/job'
import { copyPictures, copyVideos } from '../materials/copyMedia'

/** What copies an official account's belongings from WeChat; the areas of their subjects list the jobs. */
const copies: Record<(typeof platformCopies)[number], JobKind<{ appid: string }>> = {
  MPDraftSync: copyDrafts,
  MPFreepublishSync: copyPublished,
  MPMediaImgSync: copyPictures,
  MPMediaVideoSync: copyVideos,
}

export const copyAnswers = answers('hostWxMp', {
  wechatAddJobs({ store, jobs }, { name, appid }) {
    if (!accountOf(store, accessway.mp, appid)) throw new ServiceError('appid_error')
    const copy = copies[name]
    // Who asks again before it has begun gets no second one.
    jobs.cancel(copy, appid)
    jobs.add(copy, { appid }, { about: appid })
  },
})
