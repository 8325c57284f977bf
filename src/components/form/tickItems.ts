import type { Field, Option } from './field'
import { hasAll, ticksOf, withAll, withTick } from './ticks'

interface TickItem {
  label?: string
  checked: boolean
  /** The value of the field after a click. */
  next: unknown
}

/** What can be ticked in a field. Of the two options of a mark, the first is unticked. */
export function tickItems<Record extends object, Around>(
  field: Field<Record, Around>,
  value: unknown,
  options: readonly Option[],
  label?: string,
): TickItem[] {
  const [off, on] = options
  switch (field.type) {
    case 'radio':
      return options.map((option) => ({
        label: option.label,
        checked: option.value === value,
        next: option.value,
      }))
    case 'mark': {
      const checked = value === on.value
      return [{ label, checked, next: checked ? off.value : on.value }]
    }
    case 'ticks': {
      const ticks = ticksOf(value, options, field)
      const each = options.map((option) => ({
        label: option.label,
        checked: ticks.includes(option.value),
        next: withTick(value, option.value, options, field),
      }))
      if (!field.all) return each
      const next = withAll(value, options, field)
      return [{ label: '全选', checked: hasAll(ticks, options), next }, ...each]
    }
    default:
      return []
  }
}
