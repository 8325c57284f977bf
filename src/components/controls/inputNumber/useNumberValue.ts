/*
 * Keeps the number of a stepper beside the text being typed, and reports to the host. normalise
 * brings the bound value into range and sends input alone, while the buttons and typed text go
 * through setCurrentValue, which sends input and then change. The typed text covers the number in
 * the display until it is committed or a new value replaces it.
 */
import { computed, ref, watchEffect } from 'vue'
import { decimal, plainText } from '@/utils/decimal'
import type { Direction, Report, Stepper } from './stepper'
import { accept, fit, neighbour } from './steps'

type Count = number | undefined

/** The value of a number stepper. It steps from the number that its host gives back. */
export function useNumberValue(props: Stepper<unknown>, report: Report<Count, Count>) {
  const currentValue = ref<Count>(0)
  /** The text in the field until it is committed. */
  const userInput = ref<string>()

  /** The bound number; NaN when there is none. */
  const bound = computed(() => (props.value === undefined ? NaN : Number(props.value)))
  // neighbour does not limit its result; if it did, this comparison could never be true.
  const minDisabled = computed(() => neighbour(bound.value, -1, props) < props.min)
  const maxDisabled = computed(() => neighbour(bound.value, 1, props) > props.max)

  const displayValue = computed(() => {
    if (userInput.value !== undefined) return userInput.value
    return currentValue.value === undefined ? '' : plainText(fit(currentValue.value, props))
  })

  function normalise() {
    // A text such as abc is neither taken over nor reported, whereas undefined empties the field.
    if (props.value !== undefined && Number.isNaN(bound.value)) return
    currentValue.value = props.value === undefined ? undefined : fit(bound.value, props)
    userInput.value = undefined
    report.input(currentValue.value)
  }

  function setCurrentValue(value: Count) {
    const previous = currentValue.value
    if (value === previous) return
    currentValue.value = value
    userInput.value = undefined
    report.input(value)
    report.change(value, previous)
  }

  function step(direction: Direction) {
    if (direction > 0 ? maxDisabled.value : minDisabled.value) return
    // With nothing bound, NaN gives way to 0, so a step of 1 upwards leads to 1.
    setCurrentValue(accept(neighbour(bound.value || 0, direction, props), props))
  }

  function commit() {
    const text = userInput.value?.trim()
    userInput.value = undefined
    // Has to come before the conversion, for Number('') is 0.
    if (text === '') {
      if (!props.required) setCurrentValue(undefined)
      return
    }
    const number = Number(text)
    if (!Number.isNaN(number)) setCurrentValue((props.required ? fit : accept)(number, props))
  }

  watchEffect(() => {
    if (props.precision !== undefined && decimal(props.step).decimalPlaces() > props.precision) {
      console.warn('精度不应小于步的小数点后位数')
    }
  })

  return {
    currentValue,
    userInput,
    displayValue,
    minDisabled,
    maxDisabled,
    normalise,
    step,
    commit,
  }
}
