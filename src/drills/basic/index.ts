/*
 * Defines the 基本功 drill: of the four records in its settings, the one named by `calc` is saved and
 * read back.
 */
import { defineDrill } from '../drill'
import { linesOf, modeLabel } from '../savedRequest'
import { form } from './form'
import { freshBasic, isBasic, type BasicParams } from './settings'

export const basic = defineDrill<BasicParams>({
  title: '基本功',
  exerciseMode: 'basic',
  fresh: freshBasic,
  form,
  asks: () => ['numberOfQuestion'],
  config: ({ settings }) => ({
    calcType: settings.calc,
    options: { ...settings[settings.calc] },
  }),
  // An unknown `calcType` gives undefined, and the drill then starts from fresh settings.
  read: ({ calcType, options }) =>
    isBasic(calcType) ? { calc: calcType, [calcType]: options } : undefined,
  summary: (data) => linesOf(modeLabel(data)),
})
