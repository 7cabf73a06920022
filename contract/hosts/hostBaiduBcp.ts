/*
 * Describes how Baidu plans and their groups are loaded, added, changed and deleted, tying the
 * calls to `JSBaidu` callbacks under one right. Adding and editing share their fields and their
 * answer, so either hands back the plan together with its groups, while deleting answers a bare
 * code.
 */
import { z } from 'zod'
import { bareCode, codeThenData, dataThenCode } from '../answers'
import { planGroups, planName, type BaiduPlan, type PlanGroup } from '../baiduPlans'
import { sent } from '../operation'
import { jsonText, numeric } from '../schemas'

const right = 'k47'
/**
 * `grplist` travels as JSON text, with `planGroups` as the rule for what it holds.
 */
const plan = { url: planName, grplist: jsonText(planGroups) }
const changed = dataThenCode<{ site: BaiduPlan; groups: PlanGroup[] }>()

/**
 * `siteid` keeps adding and editing apart: adding accepts a single fixed literal, editing a number
 * and an `id` besides.
 */
export const hostBaiduBcp = {
  baidubcpInit: sent({
    callback: 'JSBaidu.initCallback',
    answers: codeThenData<{ sites: BaiduPlan[]; groups: PlanGroup[] }>(),
    right,
  }),
  addbcpinfo: sent({
    takes: [z.object({ ...plan, siteid: z.literal('') })],
    callback: 'JSBaidu.addbcpinfoCallback',
    answers: changed,
    right,
  }),
  editbcpinfo: sent({
    takes: [z.object({ ...plan, siteid: numeric, id: numeric })],
    callback: 'JSBaidu.editbcpinfoCallback',
    answers: changed,
    right,
  }),
  deletebcpinfo: sent({
    takes: [z.object({ siteid: numeric })],
    callback: 'JSBaidu.deletebcpinfoCallback',
    answers: bareCode(),
    right,
  }),
}
