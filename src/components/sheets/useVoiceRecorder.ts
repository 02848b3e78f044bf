import { usePage } from '@/platform/page'
import VoiceRecorder from './VoiceRecorder.vue'

export interface VoiceNote {
  /** The recording's local address. */
  voicePath: string
  /** In seconds. */
  duration: number
}

/** A recording and its length. */
export interface Recording {
  voicePath: string
  seconds: number
}

/**
 * Gives what lets the user record a voice note, of so many seconds at most. A recording that the user left, by a tap
 * beside the sheet, is there again the next time.
 */
export function useVoiceRecorder(maximum: number) {
  const page = usePage()
  let left: Recording | undefined

  return function recordVoice() {
    const earlier = left
    left = undefined
    return page.ask<VoiceNote>(VoiceRecorder, {
      maximum,
      earlier,
      onLeave: (recording: Recording) => (left = recording),
    })
  }
}
