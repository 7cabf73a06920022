/*
 * Hands `post_withauth` requests to `answerRequest`, together with the table of handlers it may
 * choose from.
 */
import { answers } from '../../area'
import { douyinRequests, kuaishouRequests, xiaohongshuRequests } from '../../marketing'
import { sensitiveRequests } from '../../sensitiveWords'
import { answerRequest, type RequestRoutes } from '../../serviceRequests'

/**
 * A further group of requests needs its handler entered here under its name.
 */
const routes: RequestRoutes = {
  DouYinSettings: douyinRequests,
  KuaiShouSettings: kuaishouRequests,
  XiaoHongShuSettings: xiaohongshuRequests,
  Sensitive: sensitiveRequests,
}

export const requestOperations = answers('hostChat', {
  post_withauth: (desk, request) => answerRequest(desk, routes, request),
})
