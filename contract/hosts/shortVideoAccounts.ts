import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { appid } from '../channelAccounts'
import { passed } from '../passing'
import { postbackSwitch, shortVideoQuery, type ShortVideoPage } from '../shortVideos'

const right = 'k46'

const list = passed({ takes: [shortVideoQuery], answers: errorCodeAndData<ShortVideoPage>(), right })
/** Gives the address of the page on which the owner of an account agrees. */
const consentByCode = passed({
  takes: [z.object({ type: z.literal(1) })],
  answers: errorCodeAndData<string>(),
  right,
})
const consent = passed({ answers: errorCodeAndData<string>(), right })
const unbind = passed({ takes: [z.object({ appid })], right })
const postback = passed({ takes: [postbackSwitch], right })

/** Requests of `hostChannels` for the company's accounts on Douyin, Kuaishou and Xiaohongshu. */
export const shortVideoAccounts = {
  'post DouYinSettings:getauthlist': list,
  'post DouYinSettings:openauth': consentByCode,
  'post DouYinSettings:unbind': unbind,

  'post KuaiShouSettings:getauthlist': list,
  'post KuaiShouSettings:openauth': consentByCode,
  'post KuaiShouSettings:unbind': unbind,
  'post KuaiShouSettings:updateuploadinfoswitch': postback,

  'post XiaoHongShuSettings:getauthlist': list,
  'post XiaoHongShuSettings:openauth': consent,
  'post XiaoHongShuSettings:unbind': unbind,
  'post XiaoHongShuSettings:updateuploadinfo': postback,
}
