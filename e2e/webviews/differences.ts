import type { Sight } from './record'
import { SIZE } from './views/view'

/** A number that is shown for its time alone, before anything can be answered. */
const isFlashed = (text: string) => /\d[\d,]{4}/.test(text) && !text.includes('确定')

/** How long a child took may differ. */
const textOf = ({ things }: Sight) =>
  things.map(({ what }) => what.replace(/用时\S+/, '')).join(' ')

/** Pixels and milliseconds that fonts and frames may make. */
const [MOVED, LATE] = [12, 70]

/** What one view shows otherwise than the other, or for another time. */
export function differences(one: readonly Sight[], other: readonly Sight[]): string[] {
  if (one.map(textOf).join('\n') !== other.map(textOf).join('\n')) {
    return [one, other].map((sights) => sights.map(textOf).join(' | '))
  }
  return one.flatMap((sight, index) => {
    const twin = other[index]
    const moved = sight.things.flatMap(({ what, place }, thing) => {
      const twinPlace = twin.things[thing].place
      // Unlike lines add up in what is scrolled to.
      const isSeen = Math.min(place[1], twinPlace[1]) < SIZE.height
      const isMoved = isSeen && place.some((side, at) => Math.abs(side - twinPlace[at]) > MOVED)
      return isMoved ? `${what}: ${[place, twinPlace].map((sides) => sides.map(Math.round))}` : []
    })
    const [lasts, twinLasts] = [one, other].map((all) => all[index + 1]?.at - all[index].at)
    const isOff = isFlashed(textOf(sight)) && Math.abs(lasts - twinLasts) > LATE
    return isOff ? [...moved, `${textOf(sight)}: ${lasts} ms, not ${twinLasts}`] : moved
  })
}
