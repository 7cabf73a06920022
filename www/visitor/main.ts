/*
 * Starts the chat on load; whatever imports this module waits for it.
 */
import { startChat } from './startChat'

await startChat()
