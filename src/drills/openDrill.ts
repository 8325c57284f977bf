import { cloneDeep, isPlainObject } from 'es-toolkit'
import { markRaw, reactive, toRaw } from 'vue'
import type { Field } from '@/components/form/field'
import { settle, store } from '@/components/form/changes'
import type { Kind } from '@/components/form/kind'
import { given } from '@/components/form/values'
import { gameTypeFormal } from '@/questions/types/gameTypes'
import { getExerciseTitle } from '@/questions/types/exerciseTitle'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { isArithmetic } from '@/questions/types/twins'
import { ownEntry } from '@/utils/ownEntry'
import { toast } from '@/utils/toast'
import { commonRows } from './commonRows'
import { freshDisplay, resetDisplay, type DisplayModes } from './display'
import { changeDisplay, chosenMode, displayKinds, settleDisplay } from './displayKinds'
import { displayRules, isColumnRow, type DisplayRules } from './displayRules'
import type { CommonSettings, DrillLayout, DrillOf, DrillState, ExerciseRecord } from './drill'
import type { Role } from './role'

/** A task as its tab needs it. */
export interface TabTask {
  title: string
  data: ExerciseRecord
}

/** What the screen that collects tasks knows of a tab. */
export interface TabContract {
  /** The exercise that is set up, or nothing after a warning. Copy what you keep of it: it is live. */
  getConfigData(): ExerciseRecord | undefined
  /**
   * The title of the task loaded last, if it says something else than what that task was. Another kind of
   * calculation ends it.
   */
  getTaskTitle(): string
  /** Loads a task back into the form. */
  setConfigData(task: TabTask): void
}

/** A drill while it is set up: one reactive record that outlives what shows it. */
export interface OpenDrill<Settings extends object = object>
  extends DrillState<Settings>, TabContract {
  readonly drill: DrillOf<Settings>
  readonly layout: DrillLayout
  chooseKind(name: string): void
  /** The user sets a field of the chosen kind. */
  change(field: Field, value?: unknown): void
  chooseMode(name: DisplayModes['mode']): void
  /** The user sets a field of the chosen display mode. */
  changeMode(field: Field<object, DisplayRules>, value?: unknown): void
  /** A teacher sets a field of the common settings. */
  changeCommon(
    field: Field<CommonSettings, readonly (keyof CommonSettings)[]>,
    value?: unknown,
  ): void
  /** Brings everything within its limits, after a change that no field made. */
  settle(): void
}

const storedName = ({ value, name }: Kind) => value ?? name

export const recordOf = ({ record }: Kind, settings: object): object =>
  record === undefined ? settings : (settings as Record<string, object>)[record]

export const chosenKind = ({ layout, kind }: Pick<OpenDrill, 'layout' | 'kind'>) =>
  layout.kinds.find(({ name }) => name === kind) ?? layout.kinds[0]

/** Takes over what is known of saved settings, where its type fits. Lists are replaced whole. */
function overlay(settings: object, saved: object) {
  const known = settings as Record<string, unknown>
  for (const [key, value] of Object.entries(saved)) {
    if (!Object.hasOwn(known, key) || value == null) continue
    const present = known[key]
    if (isPlainObject(present) && isPlainObject(value)) overlay(present, value)
    else if (typeof present === 'number' && typeof value === 'string') {
      if (value.trim() && Number.isFinite(Number(value))) known[key] = Number(value)
    } else if (
      present == null ||
      (typeof present === typeof value && Array.isArray(present) === Array.isArray(value))
    ) {
      known[key] = value
    }
  }
}

const freshCommon = (): CommonSettings => ({
  gameType: 'practice',
  numberOfQuestion: 15,
  duration: 2,
  lifeNumbers: 3,
})

export function openDrill<Settings extends object>(drill: DrillOf<Settings>, role: Role) {
  const layout = markRaw(drill.form(role))
  const kindBy = (isIt: (kind: Kind) => boolean) => layout.kinds.find(isIt)
  const chosen = () => chosenKind(open)
  const freshModes = () => (isArithmetic(drill) ? (drill.display ?? freshDisplay)(role) : undefined)

  const open = reactive({
    drill: markRaw(drill),
    layout,
    role,
    kind: layout.kinds[0].name,
    settings: drill.fresh(role),
    display: freshModes(),
    common: freshCommon(),
    taskTitle: '',
    texts: {},

    chooseKind(name) {
      const kind = kindBy((one) => one.name === name)
      if (!kind) return
      open.kind = name
      open.taskTitle = ''
      renew(storedName(kind))
      if (kind.layout && open.display) resetDisplay(open.display, kind.layout)
      open.settle()
    },

    change(field, value) {
      const before = field.changed && cloneDeep(recordOf(chosen(), toRaw(open.settings)))
      if (field.renews) renew((open.settings as { calc?: string }).calc)
      const record = recordOf(chosen(), open.settings)
      if (field.type === 'text') {
        value = field.clean?.(String(value)) ?? value
        if (field.parse) open.texts[given(field.at, record, open)] = String(value)
      }
      store(field, value, record, open)
      if (before) field.changed?.(record, open, before)
      open.settle()
    },

    chooseMode(name) {
      if (open.display) open.display.mode = name
    },

    changeMode(field, value) {
      if (!open.display) return
      changeDisplay(open.display, field, value, displayRules(open))
      open.settle()
    },

    changeCommon(field, value) {
      store(field, value, open.common, asked())
      open.settle()
    },

    settle() {
      const kind = chosen()
      settle(kind, recordOf(kind, open.settings), open)
      if (open.display) settleDisplay(open.display, displayRules(open))
      if (role === 'teacher') settle({ rows: commonRows }, open.common, asked())
    },

    getConfigData() {
      const own = drill.config ? drill.config(open) : {}
      if (!own || !drill.exerciseMode) return own
      const { build, name } = chosen()
      try {
        const request = build?.(open.common.numberOfQuestion, open.settings)
        return {
          ...commonPart(),
          exerciseMode: drill.exerciseMode,
          ...displayPart(),
          ...(request && { params: { calsName: name, ...request } }),
          ...own,
        }
      } catch (error) {
        toast('warning', error instanceof Error ? error.message : String(error))
        return undefined
      }
    },

    getTaskTitle: () => open.taskTitle,

    /** As if its kind were chosen on a fresh tab: nothing that the tab held goes into the task. */
    setConfigData(task) {
      const { title, data = {} } = cloneDeep(toRaw(task))
      const saved = drill.read(data) ?? {}
      open.common = freshCommon()
      open.display = freshModes()
      open.chooseKind(kindOf(saved).name)
      open.taskTitle = title === getExerciseTitle(data as ExerciseConfig) ? '' : title
      overlay(open.settings, saved)
      loadCommon(data)
      loadDisplay(data)
      open.settle()
    },
  } as OpenDrill) as OpenDrill<Settings>

  function kindOf({ calc }: { calc?: string }) {
    const isNamed = (kind: Kind) => [storedName(kind), kind.older].includes(calc)
    return (calc !== undefined && kindBy(isNamed)) || layout.kinds[0]
  }

  const asked = () => drill.asks(open.settings, role)

  /** Starts the settings afresh, with the kind that they store. */
  function renew(calc?: string) {
    open.settings = drill.fresh(role)
    if ('calc' in open.settings) Object.assign(open.settings, { calc })
    open.texts = {}
  }

  /** A student who sets none of the common settings plays without a limit. */
  function commonPart() {
    if (role === 'teacher' || asked().length > 0) return { ...open.common }
    return { gameType: open.common.gameType, numberOfQuestion: open.common.numberOfQuestion }
  }

  function displayPart(): ExerciseRecord {
    if (!open.display) return {}
    const { display } = open
    const { calcType, record } = chosenMode(display)
    return {
      isColumnRow: isColumnRow(open),
      calcType,
      options: { ...display[record] },
      params: open.settings,
    }
  }

  function loadCommon({ gameType, numberOfQuestion, duration, lifeNumbers }: ExerciseRecord) {
    const isKnown = ownEntry(gameTypeFormal, gameType)
    overlay(open.common, { numberOfQuestion, duration, lifeNumbers, ...(isKnown && { gameType }) })
  }

  function loadDisplay({ calcType, options }: ExerciseRecord) {
    const loaded = displayKinds.find((mode) => mode.calcType === calcType)
    if (!open.display || !loaded || !isPlainObject(options)) return
    const known = open.display[loaded.record]
    overlay(known, options)
    open.display.mode = loaded.name
    Object.assign(open.display, { [loaded.record]: { ...options, ...known } })
  }

  open.settle()
  return open
}
