import type { Option, TicksField } from './field'

type Rules = Pick<TicksField<never, never>, 'asNumber' | 'mayBeEmpty'>

/** The ticked values of a stored one, in the order of their clicks. */
export function ticksOf(value: unknown, options: readonly Option[], { asNumber }: Rules) {
  if (!asNumber) return Array.isArray(value) ? (value as unknown[]) : []
  return [...String(value ?? '')].flatMap((digit) =>
    options.filter((option) => String(option.value) === digit).map((option) => option.value),
  )
}

const stored = (ticks: readonly unknown[], { asNumber }: Rules) =>
  asNumber ? Number(ticks.join('')) : ticks

/** The value to store after a click on an option. */
export function withTick(
  value: unknown,
  clicked: unknown,
  options: readonly Option[],
  rules: Rules,
) {
  const ticks = ticksOf(value, options, rules)
  if (!ticks.includes(clicked)) return stored([...ticks, clicked], rules)
  const left = ticks.filter((tick) => tick !== clicked)
  return stored(left.length > 0 || rules.mayBeEmpty ? left : ticks, rules)
}

/** The stored value without what is not on offer. */
export function offeredTicks(value: unknown, options: readonly Option[], rules: Rules) {
  const offered = ticksOf(value, options, rules).filter((tick) =>
    options.some((option) => option.value === tick),
  )
  if (offered.length > 0 || rules.mayBeEmpty) return stored(offered, rules)
  return stored(
    options.slice(0, 1).map((option) => option.value),
    rules,
  )
}

export const hasAll = (ticks: readonly unknown[], options: readonly Option[]) =>
  options.length > 0 && options.every((option) => ticks.includes(option.value))

/** The value to store after a click on 全选. */
export function withAll(value: unknown, options: readonly Option[], rules: Rules) {
  const all = options.map((option) => option.value)
  if (!hasAll(ticksOf(value, options, rules), options)) return stored(all, rules)
  return stored(rules.mayBeEmpty ? [] : all.slice(0, 1), rules)
}
