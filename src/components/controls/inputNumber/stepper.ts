import type { Skin } from './skins'

/** One choice of a text or icon stepper. */
export interface Entry<Value> {
  value: Value
  label?: string
  /** A picture of the classroom folder, such as "zhuzi/grape". */
  icon?: string
}

export interface StepperProps<Value> {
  value?: Value
  inputType?: 'number' | 'text' | 'icon'
  skin?: Skin
  /** The entries of a text or icon stepper, in the order of the buttons. */
  configList?: readonly Entry<Value>[]
  /** A text such as "0.1" counts as its number. */
  step?: number | string
  /** Incoming numbers become multiples of the step. */
  stepStrictly?: boolean
  min?: number
  max?: number
  /** Decimals kept. */
  precision?: number
  unit?: string
  disabled?: boolean
  /** Numbers cannot be typed; the buttons keep working. */
  numberInputDisabled?: boolean
  /** Holds a number at all times. Otherwise an emptied field has the value undefined. */
  required?: boolean
  size?: 'medium' | 'small' | 'small1' | 'mini' | 'thin'
  controls?: boolean
}

/** The properties that have a default are always there. */
export type Stepper<Value> = StepperProps<Value> &
  Required<Pick<StepperProps<Value>, 'configList' | 'step' | 'stepStrictly' | 'min' | 'max'>>

export type Direction = 1 | -1

/** How a stepper tells its host: `change` carries what was shown before. */
export interface Report<Value, Previous> {
  input(value: Value): void
  change(value: Value, previous: Previous): void
}
