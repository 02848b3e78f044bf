import { stopwatch } from '@/platform/stopwatch'
import { keepFile } from './localFile'

/** Every phone plays the first; the second is what browsers record that cannot write it. */
const types = ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus']

/**
 * Records from the microphone until `stop` or the longest duration, in milliseconds. Gives nothing when it was stopped
 * before it could begin.
 */
export async function recordVoice(longest: number, stop: AbortSignal, onStart: () => void) {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
  try {
    if (stop.aborted) return
    const recorder = new MediaRecorder(stream, { mimeType: types.find((type) => MediaRecorder.isTypeSupported(type)) })
    const end = () => recorder.state === 'recording' && recorder.stop()
    const recorded = new Promise<Blob>((resolve) => (recorder.ondataavailable = ({ data }) => resolve(data)))
    stop.addEventListener('abort', end)
    setTimeout(end, longest)

    const passed = stopwatch()
    recorder.start()
    onStart()
    const voice = await recorded
    const extension = recorder.mimeType.includes('mp4') ? 'm4a' : 'webm'
    return { ...keepFile(voice, `voice-${Date.now()}.${extension}`), seconds: passed() / 1000 }
  } finally {
    release(stream)
  }
}

/** Lets go of a microphone or a camera. */
export const release = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop())
