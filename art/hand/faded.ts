import { palette } from './palette'

const { night, slate } = palette
/** From the brightest down, each for colours of at least this brightness. */
const shades: [from: number, colour: string][] = [
  [0.8, slate.light],
  [0.45, slate.mid],
  [0.2, slate.dark],
  [0, night.mid],
]

const brightness = (colour: string) =>
  [0.3, 0.59, 0.11].reduce(
    (sum, weight, i) => sum + (weight * parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16)) / 256,
    0,
  )

const shadeOf = (colour: string) => shades.find(([from]) => brightness(colour) >= from)![1]

/** A drawing in slate alone: of something still to come. */
export const faded = (body: string) => body.replace(/(?<=")#[\da-f]{6}(?=")/g, shadeOf)
