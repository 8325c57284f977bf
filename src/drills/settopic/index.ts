/*
 * Defines three drills on one kind of settings: two that each cover part of the calculations, and
 * one that offers them all. `topic` adds what they share, so each brings only its title, fresh
 * settings, form and, for the last, its own display.
 */
import { freshDisplay } from '../display'
import { defineDrill, type Drill } from '../drill'
import type { Role } from '../role'
import { ASKED } from '../options'
import { taskLines } from '../savedRequest'
import { products } from './products'
import { quotients } from './quotients'
import { allowsQuestions, freshTopic, type Topic } from './settings'
import { sums } from './sums'

const topic = (own: Pick<Drill<Topic>, 'title' | 'fresh' | 'form' | 'display'>) =>
  defineDrill<Topic>({
    ...own,
    exerciseMode: 'settopic',
    asks: () => ASKED,
    config({ settings }) {
      // Returning undefined makes `getConfigData` stop here, before common or display settings are
      // added.
      if (!allowsQuestions(settings)) return undefined
      const isRepeatMulti = settings.calc === '乘算' && settings.multi.mode === 'repeat'
      return { isRepeatMulti }
    },
    // `displayPart` puts the settings directly into `params`, so they are read from there and not
    // from `apiParams`.
    read: ({ params }) => params as Partial<Topic> | undefined,
    summary: (data) => taskLines(data, data.params?.calc),
  })

export const plminCalc = topic({
  title: '加减算',
  fresh: () => freshTopic({ calc: '加减算', rows: 2 }),
  form: () => ({ kinds: [sums(false)] }),
})

export const multiDivisCalc = topic({
  title: '乘除算',
  fresh: () => freshTopic({ calc: '乘算', rows: 2 }),
  form: () => ({ kinds: [products(false), quotients(false)] }),
})

/**
 * Runs on opening and again on each load, before the saved display is laid over it.
 */
function scrollingDisplay(role: Role) {
  const display = freshDisplay(role)
  display.watchHeartCal.rollupdirect = 'column'
  return display
}

/** The tab has all calculations. */
export const settopic = topic({
  title: '综合题型',
  fresh: () => freshTopic({ calc: '加减算', rows: 0, factor: 2 }),
  display: scrollingDisplay,
  form: () => ({ label: '算法', kinds: [sums(true), products(true), quotients(true)] }),
})
