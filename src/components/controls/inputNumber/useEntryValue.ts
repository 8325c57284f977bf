import { shallowRef } from 'vue'
import type { Direction, Entry, Report, Stepper } from './stepper'

/** The value of a text or icon stepper. Its list has no end: the last entry leads to the first. */
export function useEntryValue<Value>(
  props: Stepper<Value>,
  report: Report<Value, Entry<Value> | undefined>,
) {
  const currentTextValue = shallowRef<Entry<Value>>()

  function normalise() {
    const entry = props.configList.find(({ value }) => value === props.value)
    if (!entry) return
    currentTextValue.value = entry
    report.input(entry.value)
  }

  function step(direction: Direction) {
    const { configList } = props
    const index = configList.findIndex(({ value }) => value === props.value)
    // From a value that is not in the list there is only a way forward, to the first entry.
    if (index < 0 && direction < 0) return
    const target = configList.at((index + direction) % configList.length)
    if (!target) return
    const previous = currentTextValue.value
    currentTextValue.value = target
    report.input(target.value)
    report.change(target.value, previous)
  }

  return { currentTextValue, normalise, step }
}
