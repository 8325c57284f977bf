import type { QConfig } from './levelNotation'

/** The kinds of special training, in the order of a paper. */
export const cfgFilters = [
  'plus',
  'plmin',
  'frac-plus',
  'frac-plmin',
  'multi',
  'divis',
  'frac-multi',
  'frac-divis',
  'expertDivis',
] as const

export type CfgFilter = (typeof cfgFilters)[number]

/** The kinds that practise the questions of an area. */
export function filtersOf({ mode, cfg }: QConfig): CfgFilter[] {
  switch (mode) {
    case 'plmin': {
      if (cfg.mode !== 'plus' && cfg.mode !== 'plmin') return []
      const hasDecimals = ['1', '2'].includes(cfg.frac?.mode ?? '0')
      return hasDecimals ? [cfg.mode, `frac-${cfg.mode}`] : [cfg.mode]
    }
    case 'multi':
      if (cfg.mode !== 'diy') return []
      return cfg.diy?.multiplicand.frac === '0' ? ['multi'] : ['multi', 'frac-multi']
    case 'divis':
      if (cfg.mode === 'nengshou') return ['expertDivis']
      if (cfg.mode === 'diy2') return ['divis']
      if (cfg.mode !== 'diy1') return []
      return cfg.diy1?.dividend.frac === '0' ? ['divis'] : ['divis', 'frac-divis']
  }
}
