// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { audioHelper } from './audioHelper'

test('the one player starts, pauses and goes on; another sound pauses it first', () => {
  const states: string[] = []
  // The first `b` finds `a` still playing, so that call only pauses and reports false; the second
  // one starts `b`.
  for (const sound of ['a', 'a', 'a', 'b', 'b'])
    audioHelper.play(sound, (playing) => states.push(`${sound} ${playing}`))
  expect(states).toEqual(['a true', 'a false', 'a true', 'b false', 'b true'])
})
