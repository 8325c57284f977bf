import type { Entry } from '@/components/controls/inputNumber/stepper'

/** A constant, or what follows from the record that is edited and from what surrounds it. */
export type Given<Value, Record, Around> =
  Value | { follows(record: Record, around: Around): Value }['follows']

/** The paths, such as "digits.digit2", that lead to a value of a type. */
type Path<Record, Value = unknown> = [keyof Record] extends [never]
  ? string
  : {
      [Key in keyof Record & string]-?:
        | (Extract<Record[Key], Value> extends never ? never : Key)
        | (NonNullable<Record[Key]> extends readonly unknown[]
            ? never
            : NonNullable<Record[Key]> extends object
              ? `${Key}.${Path<NonNullable<Record[Key]>, Value>}`
              : never)
    }[keyof Record & string]

export interface Option extends Entry<unknown> {
  /** A small text behind the label of a button. */
  unit?: string
}

interface Common<Record, Around> {
  /** The texts before and after the control. */
  label?: Given<string, Record, Around>
  unit?: string
  show?: Given<boolean, Record, Around>
  disabled?: Given<boolean, Record, Around>
  /** "left" stands beside all rows, "right" at the end of its line. */
  side?: 'left' | 'right'
  /** A choice here starts all settings afresh, except the kind. */
  renews?: boolean
  /** What else moves when the user changes the value. `before` is the record as it was. */
  changed?(record: Record, around: Around, before: Record): void
}

/** Where the value of a field stands in the record. */
interface At<Record, Around, Value = unknown> extends Common<Record, Around> {
  at: Given<Path<Record, Value>, Record, Around>
}

interface Choice<Record, Around> extends At<Record, Around> {
  options: Given<readonly Option[], Record, Around>
}

export interface NumberField<Record, Around> extends At<Record, Around, number> {
  type: 'number'
  min?: Given<number, Record, Around>
  max?: Given<number, Record, Around>
  step?: number
  /** The number can be typed. */
  typed?: boolean
  /** Buttons for -100, -10, +10 and +100. */
  jumps?: boolean
}

/** A stepper through texts or pictures. */
interface ListField<Record, Around> extends Choice<Record, Around> {
  type: 'list'
}

interface SelectField<Record, Around> extends Choice<Record, Around> {
  type: 'select'
  placeholder?: string
}

/** `buttons` report every press, `radio` only changes. */
interface ChoiceField<Record, Around> extends Choice<Record, Around> {
  type: 'radio' | 'buttons'
}

/** Options to tick; the value lists them in the order of the clicks. */
export interface TicksField<Record, Around> extends Choice<Record, Around> {
  type: 'ticks'
  /** The list begins with 全选. */
  all?: boolean
  /** Otherwise the last tick stays. */
  mayBeEmpty?: boolean
  look?: 'boxes' | 'chips' | 'circles'
  /** 2 and 5 are stored as 25. */
  asNumber?: boolean
}

/** Two named sides. */
interface SwitchField<Record, Around> extends Choice<Record, Around> {
  type: 'switch'
}

/** One item to tick. It stores its two options, the first unticked, or false and true. */
interface MarkField<Record, Around> extends At<Record, Around> {
  type: 'mark'
  options?: Given<readonly Option[], Record, Around>
}

interface TextField<Record, Around> extends At<Record, Around> {
  type: 'text'
  /** Makes a text area that counts its characters. */
  longest?: number
  placeholder?: string
  /** From what is typed to what is shown. */
  clean?(typed: string): string
  /** From what is shown to the value, and back. */
  parse?(shown: string): unknown
  format?(value: unknown): string
}

/** A label alone. */
interface NoteField<Record, Around> extends Common<Record, Around> {
  type: 'note'
}

/** A button that runs `changed`. */
interface ActionField<Record, Around> extends Common<Record, Around> {
  type: 'action'
  /** Its address. */
  picture?: string
}

/** Edits one value of a record. */
export type Field<Record extends object = object, Around = unknown> =
  | NumberField<Record, Around>
  | ListField<Record, Around>
  | SelectField<Record, Around>
  | ChoiceField<Record, Around>
  | TicksField<Record, Around>
  | SwitchField<Record, Around>
  | MarkField<Record, Around>
  | TextField<Record, Around>
  | NoteField<Record, Around>
  | ActionField<Record, Around>

export interface Row<Record extends object = object, Around = unknown> {
  /** Without one the row continues the row above. */
  label?: Given<string, Record, Around>
  show?: Given<boolean, Record, Around>
  fields: readonly Field<Record, Around>[]
  /** Makes a grid, whose fields have the labels; otherwise they wrap. */
  columns?: number
  /** With a divider above. */
  divided?: boolean
}
