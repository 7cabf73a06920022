import type { CodeAndData } from '@/contract/answers'
import { showFailed } from '@/www/shared/prompts'
import { isOpen, openChat } from '../openChat'
import { inputSection } from './inputSection'

type Rewritten = CodeAndData<{ content: string }>

/**
 * Has the typed text rewritten and puts the answer in its place. An answer that comes when another conversation is open
 * is dropped, and so is one for a text that the agent has sent or changed meanwhile.
 */
export async function rewriteDraft(rewrite: (text: string) => Promise<Rewritten>): Promise<void> {
  const session = openChat.current
  if (!session) return
  const text = inputSection.getValue()
  const { code, data } = await rewrite(text)
  if (!isOpen(session.visitorid)) return
  if (code !== 0) showFailed()
  else if (inputSection.getValue() === text) inputSection.setValue(data.content)
}
