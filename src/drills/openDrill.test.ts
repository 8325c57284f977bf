/*
 * Checks what openDrill does for any drill, using a small made-up one in place of a real one. Its
 * form brings together a path that depends on another field, a limit that depends on another
 * value, a choice that renews the settings, a handler that needs the earlier record and a rule of
 * the kind. The tests change fields, switch kinds and load saved records, then look at settings,
 * display and request. Each of them starts with a fresh student's drill.
 */
import { beforeEach, expect, it } from 'vitest'
import { setField } from '@/testing/setField'
import { freshDisplay } from './display'
import { defineDrill } from './drill'
import { openDrill, type OpenDrill } from './openDrill'
import { named } from './options'

interface Beads {
  calc: string
  plminus: 'plus' | 'minus'
  plus: { start: number; end: number }
  minus: { start: number; end: number }
  kinds: string[]
  level: string
  speed: number
}

const KINDS = named('plus', 'multi', 'divis')

/** Has what the real drills have singly: paths that follow, limits in a chain, a choice that renews. */
const beads = defineDrill<Beads>({
  title: 'beads',
  exerciseMode: 'settopic',
  fresh: () => ({
    calc: 'first',
    plminus: 'plus',
    plus: { start: 1, end: 5 },
    minus: { start: 101, end: 105 },
    kinds: ['plus'],
    level: '10',
    speed: 2,
  }),
  display: freshDisplay,
  asks: () => [],
  read: ({ params }) => params as Partial<Beads>,
  summary: () => [],
  form: () => ({
    kinds: [
      {
        name: 'first',
        // Sets a field other than the one changed, so a test can tell that the rule ran after the
        // change.
        settle(settings) {
          if (settings.speed === 0) settings.level = 'fast'
        },
        rows: [
          {
            fields: [
              { type: 'select', at: 'plminus', options: named('plus', 'minus'), renews: true },
              {
                type: 'number',
                // The same field edits plus.start or minus.start, depending on plminus; limits and
                // changes must go to the record chosen at that moment.
                at: ({ plminus }) => `${plminus}.start`,
                label: 'start',
                min: 0,
                max: 999,
                jumps: true,
              },
              {
                type: 'number',
                at: ({ plminus }) => `${plminus}.end`,
                label: 'end',
                // Goes above the fixed maximum of 900 once start is over 896, which lets a test
                // see which limit wins.
                min: (settings) => settings[settings.plminus].start + 4,
                max: 900,
              },
              { type: 'number', at: 'speed', min: 0, max: 3, show: ({ level }) => level !== 'x' },
              {
                type: 'ticks',
                at: 'kinds',
                options: KINDS,
                // By now settings holds the new ticks, so the old ones must come from before; what
                // was ticked already is dropped.
                changed(settings, _, before) {
                  settings.kinds = settings.kinds.filter((kind) => !before.kinds.includes(kind))
                },
              },
            ],
          },
        ],
      },
      { name: 'second', value: 'other', rows: [] },
      { name: 'products', layout: 'column', rows: [] },
    ],
  }),
})

let drill: OpenDrill<Beads>
beforeEach(() => (drill = openDrill(beads, 'student')))

it('keeps a value in its own limits, then others in theirs, where the minimum wins', () => {
  // The start is cut to 999, which raises the minimum of end to 999 + 4 = 1003. That is over its
  // maximum of 900, and the minimum wins.
  setField(drill, 'start', 2000)
  expect(drill.settings.plus).toEqual({ start: 999, end: 1003 })
  // What isn't a number becomes the minimum, 0. The end then has limits of 4 and 900, so 1003
  // comes down to 900.
  setField(drill, 'start', 'none')
  expect(drill.settings.plus).toEqual({ start: 0, end: 900 })
})

it('starts afresh with a choice that renews, but keeps the kind', () => {
  // A stored name that no kind has, to show that renewing keeps calc as it is and doesn't write
  // the fresh one.
  drill.settings.calc = 'first of old'
  setField(drill, 'start', 50)
  setField(drill, 'plminus', 'minus')
  expect(drill.settings).toMatchObject({ calc: 'first of old', plminus: 'minus' })
  // The 50 is gone, as the settings were made anew; the label end now leads to minus, where 300
  // lies between 105 and 900.
  expect(drill.settings.plus.start).toBe(1)
  setField(drill, 'end', 300)
  expect(drill.settings.minus.end).toBe(300)
})

it('tells what the record was before a change, and a rule after it', () => {
  setField(drill, 'kinds', ['plus', 'multi'])
  expect(drill.settings.kinds).toEqual(['multi'])
  setField(drill, 'speed', 0)
  expect(drill.settings.level).toBe('fast')
})

it('stores the name of a kind, and writes products in its form', () => {
  drill.chooseKind('second')
  // The kind has a value besides its name, and calc stores that value.
  expect(drill.settings.calc).toBe('other')
  const { lightningCal, marathon } = drill.display!
  Object.assign(lightningCal, { twins: true, stayduration: 3 })
  // A kind laid out in columns turns twins off and sets the direction in lightningCal, but leaves
  // the duration there and the direction of marathon alone.
  drill.chooseKind('products')
  expect(lightningCal).toMatchObject({ twins: false, columnRow: 'column', stayduration: 3 })
  expect(marathon.columnRow).toBe('row')
  // A name that plain objects inherit is still no kind, so the current one stays.
  drill.chooseKind('constructor')
  expect(drill.kind).toBe('products')
})

// A choice that isn't on offer, a number where text belongs, null and unknown keys give way to the
// fresh values or are left out, while the text '7' becomes a number. The end of 2 stays although
// the form would ask for at least 7 + 4 = 11, since loading applies no such limit to it here.
it('takes from a saved record what fits, and runs no change', () => {
  const params = {
    calc: 'gone',
    plminus: 'times',
    minus: { start: '7', end: 2, more: 1 },
    kinds: ['divis', 'gone'],
    level: 3,
    speed: null,
    more: 1,
  }
  const options = { columnRow: 'column', imagestrokes: '0', stayduration: 2 }
  drill.setConfigData({
    title: 'mine',
    data: { params, calcType: 'lightningcal', options, gameType: 'toString', duration: 5 } as never,
  })
  expect(drill.settings).toEqual({
    ...beads.fresh('student'),
    calc: 'gone',
    minus: { start: 7, end: 2 },
    kinds: ['divis'],
  })
  // The unknown calc is kept in the settings, yet the drill falls back to its first kind.
  expect(drill.kind).toBe('first')
  expect(drill.display).toMatchObject({ mode: '闪电算', lightningCal: { stayduration: 2 } })
  expect(drill.common).toMatchObject({ gameType: 'practice', duration: 5 })

  // A record without data still brings its title, which lasts until another kind is chosen.
  drill.setConfigData({ title: 'empty' } as never)
  expect(drill.getTaskTitle()).toBe('empty')
  drill.chooseKind('second')
  expect(drill.getTaskTitle()).toBe('')
})

// The drill asks for nothing, so a student's request has no lifeNumbers, while a teacher's carries
// the defaults for duration and lives.
it('sets no limit where a student is asked for none', () => {
  expect(drill.getConfigData()).toMatchObject({ gameType: 'practice', numberOfQuestion: 15 })
  expect(drill.getConfigData()).not.toHaveProperty('lifeNumbers')
  expect(openDrill(beads, 'teacher').getConfigData()).toMatchObject({ duration: 2, lifeNumbers: 3 })
})
