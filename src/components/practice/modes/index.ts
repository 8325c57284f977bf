import type { Component } from 'vue'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { CalcType } from '@/questions/types/calcTypes'
import { ownEntry } from '@/utils/ownEntry'

const modes: Record<CalcType, () => Promise<{ default: Component }>> = {
  lightningcal: () => import('./flash/LightningCal.vue'),
  timer: () => import('./lookAndWrite/Timer.vue'),
  kanzhuxieshu: () => import('./lookAndWrite/Kanzhuxieshu.vue'),
  watchheartcal: () => import('./watch/Watch.vue'),
  marathon: () => import('./watch/Watch.vue'),
  watchbeadcal: () => import('./watchBeads/WatchBeadCal.vue'),
  dbz: () => import('./rowDrill/RowDrill.vue'),
  dsjj: () => import('./rowDrill/RowDrill.vue'),
  drawbead: () => import('./drawBeads/DrawBeads.vue'),
  listenheartcal: () => import('./listen/Listen.vue'),
  tingshuxieshu: () => import('./listenAndAnswer/ListenAndWrite.vue'),
  tingshubozhu: () => import('./listenAndAnswer/ListenAndMoveBeads.vue'),
  twins: () => import('./twins/Twins.vue'),
}

const loaded = new Map<string, Component>()

export const hasMode = (calcType: string) => ownEntry(modes, calcType) !== undefined

/** The mode, once it has been loaded. */
export const modeOf = (calcType: string) => loaded.get(calcType)

/** Loads the modes of all exercises, so that none of them needs the network later. */
export async function loadModes(list: readonly CalcOptions[]) {
  const calcTypes = new Set<string>(list.map(({ data }) => data.calcType))
  await Promise.all(
    [...calcTypes].map(async (calcType) => {
      const mode = await ownEntry(modes, calcType)?.()
      if (mode) loaded.set(calcType, mode.default)
    }),
  )
}
