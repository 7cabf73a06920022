/*
 * Puts a tag on a visitor's session or takes it off, singly or for a batch of visitors. Each call
 * ends in setTag, which checks the visitor before it touches the tag.
 */
import type { Id } from '@/contract/sharedConfig'
import { answers } from '../../../area'
import type { Desk } from '../../../office'
import { forEach } from '../access'
import { agent } from '../../chat/acts/by'
import { tagSession } from '../../chat/acts/tag'
import { demandVisitor } from '../../chat/visitors/visitors'

interface Tagged {
  visitorid: string
  sessionid?: string
}

function setTag(desk: Desk, tagged: Tagged, tagid: Id, isOn: boolean): void {
  demandVisitor(desk, tagged.visitorid)
  // The check above comes first: if it throws, nothing is tagged for this visitor.
  tagSession(desk, tagged, agent(desk.agent.id), Number(tagid), isOn)
}

export const tagOperations = answers('hostChat', {
  tagSession: (desk, tagged) => setTag(desk, tagged, tagged.tagid, true),
  unTagSession: (desk, tagged) => setTag(desk, tagged, tagged.tagid, false),
  batchTagSession: (desk, { tagid, visitors }) =>
    forEach(visitors, (visitor) => setTag(desk, visitor, tagid, true)),
})
