/*
 * Declares the requests for keeping unwanted visitors out: one list of blocked visitors, one of
 * blocked addresses, and the settings that go with them. Both lists are read by page and can be
 * thinned out singly or in batches; addresses can also be added and edited here. Those requests
 * answer through named page functions, while saving the settings is a plain call.
 */
import { z } from 'zod'
import { bareCode, codeAndData, codeThenData, dataThenCode } from '../answers'
import { called, sent } from '../operation'
import {
  addressPage,
  blockedAddresses,
  blockPage,
  changedAddresses,
  chosenBlocks,
  chosenVisitors,
  type BlockedAddresses,
  type BlockedVisitor,
  type BlockPage,
} from '../protection'
import { numeric } from '../schemas'
import { savedSettings, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

/**
 * Shared by the requests on the two block lists, so changing it moves them together.
 */
const right = 'k52'
/**
 * Used for both lists: `delBlackList` reads the `id` as an entry among visitors, `delIpBlack` as
 * one among addresses. An `id` from one list must not be sent to the other.
 */
const one = z.object({ id: numeric })

/**
 * The list pages answer with `codeThenData`, but `antiBlockInit` with `dataThenCode`, so their
 * page functions expect different orders. The callback strings have to match the page's functions
 * letter by letter, and their capitals are not uniform: `blackListCallback` stands beside
 * `ipblacklistCallback`.
 */
export const hostPreventMalicious = {
  blackListPage: sent({
    callback: 'JSPreventMalicious.blackListCallback',
    takes: [blockPage],
    answers: codeThenData<BlockPage<BlockedVisitor>>(),
    right,
  }),
  delBlackList: sent({
    callback: 'JSPreventMalicious.delblackListCallback',
    takes: [one],
    answers: bareCode(),
    right,
  }),
  batchdelBlackList: sent({
    callback: 'JSPreventMalicious.batchdelblackListCallback',
    takes: [chosenVisitors],
    answers: bareCode(),
    right,
  }),

  ipBlackPage: sent({
    callback: 'JSPreventMalicious.ipblacklistCallback',
    takes: [addressPage],
    answers: codeThenData<BlockPage<BlockedAddresses>>(),
    right,
  }),
  /** Fails with 1013 when the same range is blocked already. */
  addIpBlack: sent({
    callback: 'JSPreventMalicious.addipblackCallback',
    takes: [blockedAddresses],
    answers: bareCode(),
    right,
  }),
  editIpBlack: sent({
    callback: 'JSPreventMalicious.editipblackCallback',
    takes: [changedAddresses],
    answers: bareCode(),
    right,
  }),
  delIpBlack: sent({
    callback: 'JSPreventMalicious.delipblackCallback',
    takes: [one],
    answers: bareCode(),
    right,
  }),
  batchdelIpBlack: sent({
    callback: 'JSPreventMalicious.batchdelipblackCallback',
    takes: [chosenBlocks],
    answers: bareCode(),
    right,
  }),

  antiBlockInit: sent({
    callback: 'JSPreventMalicious.antiBlockInitCallback',
    takes: [wantedSettings],
    answers: dataThenCode<SystemSettingRecord[]>(),
  }),
  saveSystemSettings: called({ takes: [savedSettings], answers: codeAndData<SystemSettingRecord[]>() }),
}
