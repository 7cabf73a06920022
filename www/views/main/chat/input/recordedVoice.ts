import { api } from '@/www/common/requests/api'
import { showFailed } from '@/www/shared/prompts'
import { isOpen } from '../openChat'
import { sendVoice } from '../sending/send'
import type { Target } from '../sending/target'
import { inputSection } from './inputSection'
import type { Recording } from './useRecorder'

async function upload(recording: Recording) {
  const name = `voice_${Date.now()}.webm`
  const answer = await api.invoke('hostMain', 'uploadVoiceFromBytes', { ...recording, name, istmp: 1 })
  if (answer?.success) return answer
  showFailed()
  return undefined
}

/** Sends a recording to the visitor it was made for. */
export async function sendRecording(target: Target, recording: Recording): Promise<void> {
  const voice = await upload(recording)
  if (voice) sendVoice(target, voice.url, voice.playlength)
}

/**
 * Puts what was said into the text box, unless another conversation is open by then. False when it could not be written
 * down: the recording is still there to be sent.
 */
export async function recordingToText({ visitorid }: Target, recording: Recording): Promise<boolean> {
  const voice = await upload(recording)
  if (!voice) return false
  const answer = await api.invoke('hostChat', 'voiceToText', { url: voice.url }).catch(() => undefined)
  if (!isOpen(visitorid)) return true
  if (answer?.code === 0) inputSection.setValue(answer.data.content)
  else showFailed()
  return answer?.code === 0
}
