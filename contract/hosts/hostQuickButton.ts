/*
 * Declares the requests for the quick buttons: load a page, add, edit, delete, reorder, and upload
 * a picture. They need the right `k51`. All but the upload answer through named functions of the
 * page.
 */
import { z } from 'zod'
import { bareCode, dataThenCode, uploaded } from '../answers'
import { called, sent } from '../operation'
import { newPlace, quickButtonInput, type QuickButton, type QuickButtonPage } from '../quickReplies'
import { numeric } from '../schemas'
import { uploadOptions, type ReplyFile } from '../uploads'

/**
 * Adding returns the stored button, while editing, deleting and moving return only a code, so
 * after those the page has to apply the change to its own list. The edit form is the add form plus
 * `id`, which means a new rule in `quickButtonInput` binds both. A load `size` of 100 passes; 0 or
 * 101 is refused.
 */
export const hostQuickButton = {
  quickButtonLoad: sent({
    callback: 'JSQuickButton.loadquickbtnSuccess',
    takes: [z.object({ size: z.int().min(1).max(100) })],
    answers: dataThenCode<QuickButtonPage>(),
    right: 'k51',
  }),
  addQucikbtn: sent({
    callback: 'JSQuickButton.addbtnSuccess',
    takes: [quickButtonInput],
    answers: dataThenCode<QuickButton>(),
    right: 'k51',
  }),
  editQucikbtn: sent({
    callback: 'JSQuickButton.editbtnSuccess',
    takes: [quickButtonInput.extend({ id: numeric })],
    answers: bareCode(),
    right: 'k51',
  }),
  deleteQucikbtn: sent({
    callback: 'JSQuickButton.delbtnSuccess',
    takes: [z.object({ id: numeric })],
    answers: bareCode(),
    right: 'k51',
  }),
  swapSeqButton: sent({
    callback: 'JSQuickButton.swapSeqbtnSuccess',
    takes: [newPlace],
    answers: bareCode(),
    right: 'k51',
  }),
  uploadImage: called({
    takes: [uploadOptions],
    answers: uploaded<ReplyFile>(),
    right: 'k51',
    byHost: true,
  }),
}
