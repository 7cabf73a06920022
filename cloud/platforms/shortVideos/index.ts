/*
 * Answers an agent's calls to list, bind and unbind accounts on three short video platforms with
 * one set of handlers. Each handler maker takes a channel number and returns the function that
 * answers the call, so the table at the end decides which platform a call concerns. Asking to bind
 * an account gives a consent page, and nothing is bound here until its owner agrees there. Douyin
 * has no call for the switch kept in `apptype`; the other two have one.
 */
import type { ShortVideoPage, ShortVideoQuery } from '@/contract/shortVideos'
import { accessway } from '@/contract/enums'
import type { Flag } from '@/contract/sharedConfig'
import { answers, type Area } from '../../area'
import { changeAccount, findAccounts, unbindAccount } from '@/cloud/channels/accounts/accounts'
import type { Desk } from '../../office'
import { consentPage, newConsent } from '@/cloud/channels/platformStandIn/consents'

const { douyin, kuaishou, xiaohongshu } = accessway

/** A page past the end gives the last one. */
function pageOf(desk: Desk, kind: number, query: ShortVideoQuery): ShortVideoPage {
  const { count, list } = findAccounts(desk.store, kind, { ...query, ignoresBlanks: true })
  // At least 1, so that an empty list still has a page: 2 accounts at size 1 give 2, none give 1.
  // The repeated call below then asks for exactly this page and ends.
  const last = Math.max(1, Math.ceil(count / query.size))
  if (query.page > last) return pageOf(desk, kind, { ...query, page: last })
  const rows = list.map(({ appid, appname, appavatar, state, apptype, createtime }) => {
    return { appid, appname, appavatar, state, apptype: apptype as Flag, createtime }
  })
  return { list: rows, count, page: query.page, size: query.size }
}

const listOf = (kind: number) => (desk: Desk, query: ShortVideoQuery) => pageOf(desk, kind, query)
const consentOf = (kind: number) => (desk: Desk) => consentPage(desk, newConsent(desk, desk.agent.id, kind))
const unbindingOf =
  (kind: number) =>
  (desk: Desk, { appid }: { appid: string }) =>
    unbindAccount(desk, desk.agent.id, kind, appid)
/**
 * The switch is stored as the account's `apptype`, the same field that the list gives back to the
 * page.
 */
const postbackOf =
  (kind: number) =>
  (desk: Desk, { appid, status }: { appid: string; status: Flag }) =>
    changeAccount(desk, kind, appid, { apptype: status })

/** Accounts on Douyin, Kuaishou and Xiaohongshu: who writes to them reaches the agents. */
export const shortVideos: Area = {
  answers: [
    answers('hostChannels', {
      'post DouYinSettings:getauthlist': listOf(douyin),
      'post DouYinSettings:openauth': consentOf(douyin),
      'post DouYinSettings:unbind': unbindingOf(douyin),

      'post KuaiShouSettings:getauthlist': listOf(kuaishou),
      'post KuaiShouSettings:openauth': consentOf(kuaishou),
      'post KuaiShouSettings:unbind': unbindingOf(kuaishou),
      'post KuaiShouSettings:updateuploadinfoswitch': postbackOf(kuaishou),

      'post XiaoHongShuSettings:getauthlist': listOf(xiaohongshu),
      'post XiaoHongShuSettings:openauth': consentOf(xiaohongshu),
      'post XiaoHongShuSettings:unbind': unbindingOf(xiaohongshu),
      'post XiaoHongShuSettings:updateuploadinfo': postbackOf(xiaohongshu),
    }),
  ],
}
