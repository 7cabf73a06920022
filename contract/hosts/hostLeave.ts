/*
 * Describes the work on leave messages: counting and listing them, opening one conversation,
 * changing the status singly or in batches, and replying with text or pictures. The list leads to
 * a `sessionid`, by which the messages and the conversation itself are then fetched. Quick replies
 * and changes to the customer are offered alongside, the latter under a right of their own.
 */
import { z } from 'zod'
import { bare, codeAndFields, codeOnly, dataThenCode } from '../answers'
import { customerChange, type NewerField } from '../customer'
import {
  leaveBatchChange,
  leavePicture,
  leaveQuery,
  leaveReply,
  leaveStatusChange,
  type ChangedLeaveMessages,
  type LeaveMessageEntry,
  type LeavePage,
  type LeftConversation,
} from '../leaveMessages'
import { called, sent } from '../operation'
import type { FastReplyPage } from '../quickReplies'
import { sessionid, text } from '../schemas'
import type { Session } from '../session'
import { pastedFile } from '../uploads'

/**
 * The `sessionid` alone is enough here; fetching the messages and fetching the conversation share
 * it.
 */
const conversation = z.object({ sessionid })

/**
 * The first list and its further pages take the same query and give the same answer; only the
 * callback tells them apart. Loading and searching quick replies do the opposite and share one
 * callback, so it has to cope with either result. In `leaveSendImage` the files may be left out,
 * but an empty array is refused and doesn't count as leaving them out.
 */
export const hostLeave = {
  /** How many leave messages wait for the agent. */
  getLeaveMsgFilter: sent({
    callback: 'record',
    takes: [z.object({})],
    answers: dataThenCode<{ msgcount: number }>(),
    right: 'k21',
  }),
  leaveGetLeaveMsg: sent({
    callback: 'JSLeave.initLeaveSessionList',
    takes: [leaveQuery],
    answers: bare<LeavePage>(),
    right: 'k21',
  }),
  leaveGetLeaveMsgPage: sent({
    callback: 'JSLeave.pageLeaveSessionList',
    takes: [leaveQuery],
    answers: bare<LeavePage>(),
    right: 'k21',
  }),

  leaveGetLeaveMessage: sent({
    callback: 'JSLeave.getLeaveMessageCallback',
    takes: [conversation],
    answers: bare<LeftConversation>(),
    right: 'k21',
  }),
  leaveGetSession: sent({ callback: 'last', takes: [conversation], answers: bare<Session>(), right: 'k21' }),
  leaveUpdateLeaveMsg: sent({
    callback: 'JSLeave.markSingleDisposeCallback',
    takes: [leaveStatusChange],
    answers: bare<LeaveMessageEntry>(),
    right: 'k21',
  }),
  batchUpdateStatus: sent({
    callback: 'JSLeave.batchUpdateStatusCallback',
    takes: [leaveBatchChange],
    answers: codeAndFields<ChangedLeaveMessages>(),
    right: 'k21',
  }),

  /** The stored reply arrives as the push `appendLeaveMessage`. */
  leaveFastreplySend: sent({
    callback: 'JSLeave.leaveFastreplySendCallback',
    takes: [leaveReply],
    answers: codeOnly(),
    right: 'k21',
  }),
  /** Without files the agent picks one. */
  leaveSendImage: sent({
    takes: [leavePicture, z.array(pastedFile).min(1).max(20).optional()],
    right: 'k21',
    byHost: true,
  }),
  leaveLoadFastReply: sent({
    callback: 'JSLeave.getFastReplyCallBack',
    answers: bare<FastReplyPage>(),
    right: 'k21',
  }),
  leaveFastreplySearch: sent({
    callback: 'JSLeave.getFastReplyCallBack',
    takes: [text(200)],
    answers: bare<FastReplyPage>(),
    right: 'k21',
  }),
  leaveSaveCustormer: called({ takes: [customerChange], answers: codeOnly<NewerField>(), right: 'k8' }),
}
