/*
 * Describes the settings form of each display mode as data and applies the user's changes to it.
 * An entry of kinds names the record in DisplayModes that it edits, and its fields draw labels,
 * options, limits and visibility from that record and the current DisplayRules. chosenMode finds
 * the entry by name, changeDisplay stores a value there and then runs the field's changed hook,
 * and settleDisplay fits the records to new rules. The hooks adjust neighbouring settings that
 * can't go together with the new value.
 */
import { fitNumber, settle, store } from '@/components/form/changes'
import type { Field, Row } from '@/components/form/field'
import type { Kind } from '@/components/form/kind'
import type { DisplayType } from '@/questions/types/calcTypes'
import type { DisplayModes } from './display'
import type { DisplayRules } from './displayRules'
import { NO_OR_YES } from './options'

type Flash = DisplayModes['lightningCal']
type Scroll = DisplayModes['marathon']

/**
 * With questions undefined, as for multiplication in 'repeat' mode, this is false and the test in
 * columnRow is too, so neither the fields for sums nor the one for equations show.
 */
const isSums = (_: object, { questions }: DisplayRules) => questions === 'sums'

const strokes = {
  type: 'number',
  at: 'imagestrokes',
  label: '影像笔数',
  min: 0,
  // Ranges from 0, the default of displayRules, to Infinity for a level that has no entry in its
  // table.
  max: (_: object, { mostStrokes }: DisplayRules) => mostStrokes,
  show: isSums,
} as const

/** Also where no field shows them. */
const limitStrokes = (record: { imagestrokes: number }, { mostStrokes }: DisplayRules) => {
  // With 8 pictured rows and a limit of 5 this leaves 5; a limit of 0 turns the pictures off, and
  // Infinity changes nothing.
  record.imagestrokes = Math.min(record.imagestrokes, mostStrokes)
}

/**
 * Fields spread this first, so a max of 10 written after it replaces the 15.
 */
const seconds = { type: 'number', unit: '秒', min: 0.1, max: 15, step: 0.1 } as const

const yesOrNo = { type: 'list', options: NO_OR_YES } as const

const columnRow = {
  type: 'list',
  at: 'columnRow',
  label: '算式类型',
  options: [
    { label: '横', value: 'row' },
    { label: '竖', value: 'column' },
  ],
  // The written form belongs to equations, so this field and those shown by isSums exclude each
  // other.
  show: (_: object, { questions }: DisplayRules) => questions === 'equations',
} as const

const scrolling = [
  { label: '竖', value: 'column' },
  { label: '横', value: 'row' },
]
/**
 * Adds standing still, which marathon doesn't offer and which longer sums lose in 看心算.
 */
const directions = [...scrolling, { label: '无', value: 'default' }]

/** Bead pictures scroll upwards only. */
const scrollUp = (record: Scroll) => {
  // Together with dropStrokes this keeps pictures and direction in step, and the field changed
  // last wins. From 'row', setting 3 strokes turns the direction to 'column'; choosing 'row' again
  // sets the strokes back to 0. A hook writes to the record directly, so it doesn't set off the
  // other one.
  if (record.imagestrokes > 0) record.rollupdirect = 'column'
}
const dropStrokes = (record: Scroll) => {
  if (record.rollupdirect !== 'column') record.imagestrokes = 0
}

const disturbs = [
  { label: '无', value: 'none' },
  { label: '数字', value: 'number' },
  { label: '屏障', value: 'barrier' },
  { label: '内放', value: 'insideRadiation' },
  { label: '外放', value: 'exteriorRadiation' },
  { label: '滚动', value: 'roll' },
]
/**
 * Takes 'none' and 'number' by position, so these two must stay first in disturbs and agree with
 * isCalm.
 */
const calmDisturbs = disturbs.slice(0, 2)
const isCalm = ({ disturb }: Flash) => disturb === 'none' || disturb === 'number'
/**
 * Falls back to 'number', the value that a fresh or reset record has: 'roll' becomes 'number',
 * while 'none' stays.
 */
const calm = (flash: Flash) => {
  if (!isCalm(flash)) flash.disturb = 'number'
}

const flashRows: Row<Flash, DisplayRules>[] = [
  {
    fields: [
      {
        ...yesOrNo,
        at: 'twins',
        label: '一脑双算',
        // Hidden where the questions can't be shown in pairs, such as equations.
        show: (_, { hasTwins }) => hasTwins,
        // Two sums at once and bead pictures exclude each other: each field is disabled while the
        // other is in use, and the changed hooks clear the other value as well.
        disabled: ({ imagestrokes }) => imagestrokes > 0,
        // Switching twins off returns early and leaves the rest alone. Switching it on also has to
        // calm the distraction, because the options shrink to the calm two: a chosen 'barrier'
        // would no longer be among them.
        changed(flash) {
          if (!flash.twins) return
          flash.imagestrokes = 0
          calm(flash)
        },
      },
      columnRow,
      {
        ...seconds,
        at: 'stayduration',
        // The ending matches both 'insideRadiation' and 'exteriorRadiation'.
        label: ({ disturb }) => (disturb.endsWith('Radiation') ? '放射时长' : '停留时长'),
        max: 10,
      },
      { ...seconds, at: 'duration', label: '间隔时长' },
      {
        type: 'list',
        at: 'disturb',
        label: '干扰模式',
        // The full list needs all three conditions. With hasTwins true but 3 strokes set, or with
        // twins on, the choice is between 'none' and 'number'.
        options: ({ imagestrokes, twins }, { hasTwins }) =>
          hasTwins && imagestrokes === 0 && !twins ? disturbs : calmDisturbs,
        // The stronger distractions switch the picture of the process off, while 'none' and
        // 'number' leave it as it is. The hook of showImage works the other way round.
        changed(flash) {
          if (!isCalm(flash)) flash.showImage = false
        },
      },
      {
        ...yesOrNo,
        at: 'showImage',
        label: '过程影像',
        show: isSums,
        // Stricter than calm: switching the picture on clears even 'number' down to 'none'.
        // Switching it off restores nothing.
        changed(flash) {
          if (flash.showImage) Object.assign(flash, { imagestrokes: 0, disturb: 'none' })
        },
      },
      {
        ...strokes,
        disabled: ({ twins }) => twins,
        // Going back to 0 returns early, so a distraction that was calmed before stays calm until
        // the user chooses another.
        changed(flash) {
          if (flash.imagestrokes === 0) return
          flash.twins = false
          calm(flash)
        },
      },
      {
        ...seconds,
        at: 'rollupduration',
        label: '滚动时长',
        max: 10,
        // This time applies to the rolling distraction, so the field comes and goes with the
        // choice of 'roll'.
        show: (flash, rules) => isSums(flash, rules) && flash.disturb === 'roll',
      },
    ],
  },
]

interface Played {
  name: DisplayModes['mode']
  /**
   * Leaves out 'mode', which holds a string, so that modes[record] is an options object for every
   * kind.
   */
  record: Exclude<keyof DisplayModes, 'mode'>
  /** The practice mode that plays it. */
  calcType: DisplayType
}

/**
 * The first entry is also what chosenMode falls back on, so moving another one to the front
 * changes that default.
 */
const kinds: readonly (Kind<DisplayModes, DisplayRules> & Played)[] = [
  {
    name: '看心算',
    calcType: 'watchheartcal',
    record: 'watchHeartCal',
    settle: limitStrokes,
    rows: [
      {
        fields: [
          { ...strokes, changed: scrollUp },
          {
            type: 'list',
            at: 'rollupdirect',
            label: (_, { directionLabel }) => directionLabel,
            // Sums of more than 10 rows set mustScroll in the rules that supply it, and then
            // 'default', which stands still, is not on offer.
            options: (_, { mustScroll }) => (mustScroll ? scrolling : directions),
            show: isSums,
            changed: dropStrokes,
          },
          columnRow,
          {
            ...seconds,
            at: 'rollupduration',
            // One field serves two meanings: the time of scrolling for sums with a direction, and
            // the time of standing for equations or for 'default'.
            label: (watch, rules) =>
              isSums(watch, rules) && watch.rollupdirect !== 'default' ? '滚动时长' : '停留时长',
          },
        ],
      },
    ],
  },
  {
    name: '听心算',
    calcType: 'listenheartcal',
    record: 'listenHeartCal',
    rows: [
      {
        fields: [
          {
            ...yesOrNo,
            at: 'showImage',
            label: '过程影像',
            show: isSums,
            // A student who wants to see the process gets the question shown as well; a teacher's
            // choice to hide it is kept. Switching the picture off doesn't hide the question
            // again.
            changed(listen, { role }) {
              if (listen.showImage && role === 'student') listen.isHideQuestion = false
            },
          },
          columnRow,
          {
            ...seconds,
            at: 'duration',
            // Sums are read out number by number, so the time counts between them.
            label: (listen, rules) => (isSums(listen, rules) ? '间隔时长' : '停留时长'),
          },
          {
            type: 'list',
            at: 'speechspeed',
            label: '语速',
            options: [
              { label: '慢', value: 3 },
              { label: '中', value: 2 },
              { label: '快', value: 1 },
              { label: '很快', value: 0 },
            ],
          },
          { ...yesOrNo, at: 'isHideQuestion', label: '隐藏题目' },
        ],
      },
    ],
  },
  {
    name: '闪电算',
    calcType: 'lightningcal',
    record: 'lightningCal',
    settle: limitStrokes,
    rows: flashRows,
  },
  {
    name: '马拉松',
    calcType: 'marathon',
    record: 'marathon',
    settle: limitStrokes,
    rows: [
      {
        fields: [
          {
            type: 'list',
            at: 'rollupdirect',
            label: '算式类型',
            options: scrolling,
            show: isSums,
            changed: dropStrokes,
          },
          {
            ...strokes,
            // Pictures need 'column', so under 'row' the field disappears, and dropStrokes has
            // already set its value to 0.
            show: (marathon, rules) =>
              isSums(marathon, rules) && marathon.rollupdirect === 'column',
            changed: scrollUp,
          },
          columnRow,
          { ...seconds, at: 'rollupduration', label: '展示时长' },
        ],
      },
    ],
  },
  {
    name: '看珠算',
    calcType: 'watchbeadcal',
    record: 'watchBeadCal',
    rows: [{ fields: [columnRow] }],
  },
]

/** A display mode with the form for its settings, as code sees it that treats all alike. */
export type DisplayKind = Kind<object, DisplayRules> & Played

/** The display modes in their order. */
export const displayKinds = kinds as unknown as readonly DisplayKind[]

/**
 * A name that matches no kind gives the first one, 看心算, so callers don't have to handle undefined.
 */
export const chosenMode = ({ mode }: DisplayModes) =>
  displayKinds.find(({ name }) => name === mode) ?? displayKinds[0]

/** The user sets a field of the chosen mode. */
export function changeDisplay(
  modes: DisplayModes,
  field: Field<object, DisplayRules>,
  value: unknown,
  rules: DisplayRules,
) {
  const record = modes[chosenMode(modes).record]
  // Has to be copied before store writes to the record, or changed would get the new values as the
  // old ones. A shallow copy is enough because the options are flat.
  const before = { ...record }
  store(field, value, record, rules)
  field.changed?.(record, rules, before)
}

/**
 * Brings the settings of all modes within what the rules allow, in place. A saved choice stays
 * even where the questions no longer offer it.
 */
export function settleDisplay(modes: DisplayModes, rules: DisplayRules) {
  // Fits the modes that aren't chosen as well, so that one picked later already meets the rules.
  for (const kind of displayKinds) settle(kind, modes[kind.record], rules, fitNumber)
}
