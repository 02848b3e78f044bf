import { shallowReactive } from 'vue'
import { recordVoice } from '@/platform/device/audio'

const nothing = () => {}

/** Those of the latest caller, who also hears of sounds and recordings that an earlier one began. */
const callbacks = {
  onTimeUpdate: nothing as (position: number, duration: number) => unknown,
  onEnded: nothing as () => unknown,
  onPause: nothing as () => unknown,
  onStart: nothing as () => unknown,
  onStop: nothing as (address: string) => unknown,
}
type Callbacks = typeof callbacks

const player = new Audio()
player.ontimeupdate = () => callbacks.onTimeUpdate(player.currentTime, audioHelper.getDuration())
player.onended = () => callbacks.onEnded()
player.onpause = () => player.ended || callbacks.onPause()

/** The player's sound, as all who show it see it. */
export const sound = shallowReactive({ address: '', playing: false, position: 0 })
for (const event of ['play', 'pause', 'ended', 'timeupdate', 'emptied'])
  player.addEventListener(event, () => {
    const position = player.ended ? 0 : player.currentTime
    Object.assign(sound, { address: source(), playing: !player.paused && !player.ended, position })
  })

/** Seconds of the recordings made in this run: some browsers write them without their length. */
const recorded = new Map<string, number>()
let recording = new AbortController()

/** The app's one audio player and one voice recorder. */
export const audioHelper = {
  /** Starts the sound, or pauses whatever plays, and tells which of the two. */
  play(
    address: string,
    onState: (playing: boolean) => unknown,
    onTimeUpdate: Callbacks['onTimeUpdate'] = nothing,
    onEnded: Callbacks['onEnded'] = nothing,
    onPause: Callbacks['onPause'] = nothing,
  ) {
    Object.assign(callbacks, { onTimeUpdate, onEnded, onPause })
    const starts = player.paused
    setSource(address)
    onState(starts)
    if (!starts) return player.pause()
    player.play().catch(() => {
      player.pause()
      onState(false)
    })
  },

  stopPlay() {
    player.pause()
    player.currentTime = 0
  },

  /** Seconds of the player's sound, after making it the given one; 0 until they are known. */
  getDuration(address?: string) {
    if (address) setSource(address)
    return Number.isFinite(player.duration) ? player.duration : (recorded.get(source()) ?? 0)
  },

  /** Records until `stopRecord` or for `maximum` milliseconds; `onStop` receives the recording's address. */
  async startRecord(maximum: number, onStart: Callbacks['onStart'] = nothing, onStop: Callbacks['onStop'] = nothing) {
    Object.assign(callbacks, { onStart, onStop })
    audioHelper.stopRecord()
    recording = new AbortController()
    const voice = await recordVoice(maximum, recording.signal, () => callbacks.onStart())
    if (!voice) return
    recorded.set(voice.uri, voice.seconds)
    callbacks.onStop(voice.uri)
  },

  stopRecord: () => recording.abort(),
}

const source = () => player.getAttribute('src') ?? ''

function setSource(address: string) {
  // setting it again would go back to the beginning, but is the only way on after a failure
  if (address === source() && !player.error) return
  const pauses = !player.paused
  player.src = address
  // a new source ends the current sound without an event
  if (pauses) callbacks.onPause()
}
