/*
 * Declares the requests for quick replies and their groups: load and search, change and reorder,
 * import and export, and uploads for their contents. Most answer through a fixed function of the
 * page, which knows nothing of the request that led to it. Several answers therefore repeat what
 * was asked: a search returns its `owner` and `key`, a deletion its `groupid` and `ids`, a move
 * its new place. `quickButtonLoad` at the end is a plain call, unlike the entry of the same name
 * for the quick buttons, which answers through a callback.
 */
import { z } from 'zod'
import { bare, bareCode, codeAndData, codeThenOutcome, dataThenCode, uploaded } from '../answers'
import { called, sent } from '../operation'
import {
  fastReplyInput,
  newPlace,
  type FastReply,
  type FastReplyGroup,
  type FastReplyPage,
  type ImportOutcome,
  type NewPlace,
  type QuickButtonPage,
} from '../quickReplies'
import { code, id, numeric, text } from '../schemas'
import { uploadOptions, type ReplyFile } from '../uploads'

/**
 * Adding and renaming a group take this same shape, `id` included. `owner` goes with it because it
 * decides who may make the change.
 */
const group = z.object({ id: numeric, owner: numeric, name: text(10_000, 1) })
/**
 * A list of 1,000 passes and one of 1,001 is refused as a whole, so larger deletions have to be
 * split by the caller. An empty list passes, since no minimum is set. The answer type of
 * `deleteQuickReply` is derived from this schema and follows any change to it.
 */
const ids = z.array(id).max(1_000)
/** 0 the company's replies, 1 the agent's own; as text where files are read or written. */
const scope = z.literal([0, 1])
/**
 * Neither form converts: `'1'` passes here and the number 1 fails, while `scope` accepts 1 and
 * refuses `'1'`. A value taken from `delAllQuickReply` must be turned into text before it can be
 * used for an export or import.
 */
const scopeText = z.enum(['0', '1'])

/** Who may change a reply depends on its owner: the company's need `k51`, an agent's own belong to that agent. */
export const hostQuickReply = {
  quickReplyLoad: sent({
    callback: 'JSQuickReply.loadreplySuccess',
    takes: [z.object({ size: z.int().min(1).max(1_000), owner: code })],
    answers: bare<FastReplyPage>(),
  }),
  quickreplySearch: sent({
    callback: 'JSQuickReply.searchkeySuccess',
    takes: [z.object({ key: text(200), owner: numeric })],
    answers: bare<FastReplyPage & { owner: number; key: string }>(),
  }),

  quickreplyAddGroups: sent({
    callback: 'JSQuickReply.addreplygroupSuccess',
    takes: [group],
    answers: dataThenCode<FastReplyGroup>(),
  }),
  quickreplyUpdGroups: sent({
    callback: 'JSQuickReply.updreplygroupSuccess',
    takes: [group],
    answers: dataThenCode<FastReplyGroup>(),
  }),
  quickreplyDelGroups: sent({
    callback: 'JSQuickReply.delreplygroupSuccess',
    takes: [z.object({ id: numeric })],
    answers: dataThenCode<{ id: number }>(),
  }),
  swapSeq: sent({
    callback: 'JSQuickReply.updQuickreplyGroupSeqSuccess',
    takes: [newPlace],
    answers: dataThenCode<NewPlace>(),
  }),

  addQuickReply: sent({
    callback: 'JSQuickReply.addQuickReplySuccess',
    takes: [fastReplyInput],
    answers: dataThenCode<FastReply>(),
  }),
  editQuickReply: sent({
    callback: 'JSQuickReply.updQuickReplySuccess',
    takes: [fastReplyInput],
    answers: dataThenCode<FastReply>(),
  }),
  deleteQuickReply: sent({
    callback: 'JSQuickReply.delQuickReplySuccess',
    takes: [z.object({ groupid: id, ids })],
    answers: dataThenCode<{ groupid: z.infer<typeof id>; ids: z.infer<typeof ids> }>(),
  }),
  delAllQuickReply: sent({
    callback: 'JSQuickReply.delAllQuickReplySuccess',
    takes: [z.object({ op: scope, ids })],
    answers: dataThenCode<z.infer<typeof scope>>(),
  }),
  swapSeqReply: sent({
    callback: 'JSQuickReply.updQuickReplySeqSuccess',
    takes: [newPlace],
    answers: dataThenCode<NewPlace>(),
  }),

  exportReply: sent({
    callback: 'JSQuickReply.exportReplySuccess',
    takes: [z.object({ op: scopeText })],
    answers: bareCode(),
    byHost: true,
  }),
  importReply: sent({
    callback: 'JSQuickReply.importReplySuccess',
    takes: [
      z.object({
        filename: text(255, 1).optional(),
        op: scopeText,
        /** The layout: the system's own, or one of three other products'. */
        kind: z.enum(['0', '1', '2', '3']),
      }),
    ],
    answers: codeThenOutcome<ImportOutcome>(),
    byHost: true,
  }),
  /** Its outcome arrives as the push `downloadSuccess`. */
  downTemplate: called({ byHost: true }),

  uploadImage: called({ takes: [uploadOptions], answers: uploaded<ReplyFile>(), byHost: true }),
  uploadVoice: called({ takes: [uploadOptions], answers: uploaded<ReplyFile>(), byHost: true }),
  uploadFile: called({ takes: [uploadOptions], answers: uploaded<ReplyFile>(), byHost: true }),
  quickButtonLoad: called({
    takes: [z.object({ size: z.int().min(1).max(100) })],
    answers: codeAndData<QuickButtonPage>(),
  }),
}
