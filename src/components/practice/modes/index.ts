/*
 * Finds the component that plays a type of exercise. Components are imported on demand and kept in
 * a shared map, so loadModes has to finish before modeOf can give one; hasMode only tells whether
 * the type is known, loaded or not.
 */
import type { Component } from 'vue'
import type { CalcType } from '@/questions/types/calcTypes'
import { ownEntry } from '@/utils/ownEntry'

/**
 * The values are functions, so nothing is imported until one is called.
 */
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

/** Loads these modes, so that none of them needs the network later; without a list, all that there are. */
export async function loadModes(calcTypes: readonly string[] = Object.keys(modes)) {
  // One failed import rejects the whole call, though modes that do load are still kept.
  await Promise.all(
    [...new Set(calcTypes)].map(async (calcType) => {
      // An unknown type gives undefined here and is skipped without an error.
      const mode = await ownEntry(modes, calcType)?.()
      if (mode) loaded.set(calcType, mode.default)
    }),
  )
}
