/*
 * Describes how the distribution page is loaded, its settings saved and the place of one operator
 * changed. Only loading answers the page's data; both changes answer a code.
 */
import { z } from 'zod'
import { codeAndFields, codeOnly } from '../answers'
import type { DistributionPage } from '../distribution'
import { sent } from '../operation'
import { count, numeric } from '../schemas'
import { savedSettings, wantedSettings } from '../settingRecords'

const right = 'k52'

/**
 * `distributionUpdateOperatorSeq` moves a single operator per call, so a new order of several
 * operators takes several calls.
 */
export const hostDistribution = {
  distributionInit: sent({
    callback: 'JSDistribution.initCallback',
    takes: [wantedSettings],
    answers: codeAndFields<DistributionPage>(1),
    right,
  }),
  distributionSaveSettings: sent({
    callback: 'JSDistribution.saveCallback',
    takes: [savedSettings],
    answers: codeOnly(1),
  }),
  distributionUpdateOperatorSeq: sent({
    callback: 'JSDistribution.updateOperatroSeqCallback',
    takes: [z.object({ id: numeric, seq: count })],
    answers: codeOnly(1),
    right,
  }),
}
