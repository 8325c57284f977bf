/*
 * Stretches a one-second tone of 220 swings at several rates and checks the length, the pitch and
 * that the volume never sags.
 */
import { expect, it } from 'vitest'
import { stretched } from './stretch'

const SAMPLE_RATE = 44_100
const tone = (frequency: number, seconds: number) =>
  Float32Array.from({ length: seconds * SAMPLE_RATE }, (_, n) =>
    Math.sin((2 * Math.PI * frequency * n) / SAMPLE_RATE),
  )

it.each([0.667, 1.1, 1.2, 3])('plays %d times as fast at the same pitch', (rate) => {
  const sound = stretched(tone(220, 1), rate, SAMPLE_RATE)
  const seconds = sound.length / SAMPLE_RATE
  expect(seconds).toBeCloseTo(1 / rate, 3)

  // Each step from below zero up to it marks one swing; at n = 0 there is no earlier sample and
  // the comparison is false.
  const swings = sound.filter((sample, n) => sample >= 0 && sound[n - 1] < 0).length
  expect(swings / seconds).toBeGreaterThan(216)
  expect(swings / seconds).toBeLessThan(224)
  // Pieces that did not fit would wipe each other out.
  for (let n = 0; n + 300 < sound.length - 600; n += 300) {
    expect(Math.max(...sound.subarray(n, n + 300))).toBeGreaterThan(0.95)
  }
})
