import { usePage } from '@/platform/page'
import VoiceRecorder from './VoiceRecorder.vue'

export interface VoiceNote {
  /** The recording's local address. */
  voicePath: string
  /** In seconds. */
  duration: number
}

/**
 * Makes a function that lets the user record a voice note of at most `maximum` seconds. A recording that the user left,
 * by a tap beside the sheet, is there again the next time.
 */
export function useVoiceRecorder(maximum: number) {
  const page = usePage()
  let left: VoiceNote | undefined

  return function recordVoice() {
    const earlier = left
    left = undefined
    return page.ask<VoiceNote>(VoiceRecorder, {
      maximum,
      earlier,
      onLeave: (recording: VoiceNote) => (left = recording),
    })
  }
}
