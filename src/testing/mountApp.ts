import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, type Pinia } from 'pinia'
import { afterEach, vi } from 'vitest'
import type { Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createTranslator } from '@/i18n'
import { contestTraits } from '@/frontEnds/competition/traits'
import { useCompetitionStore } from '@/store/competition'
import { provideHost, type AppStore } from '@/utils/host'

type ContestStore = ReturnType<typeof useCompetitionStore>

interface Options<Store extends AppStore> {
  /** That of another front end; else it is the contest client. */
  useStore?: (pinia: Pinia) => Store
  props?: Record<string, unknown>
  /** Fills the store before the part is created. */
  prepare?: (store: Store) => void
}

enableAutoUnmount(afterEach)

const nothing: Component = { render: () => null }

/**
 * Mounts a part of an app with what the start of the page gives it: a fresh store, a
 * router that knows every path, the translator and the host.
 */
export function mountApp<Store extends AppStore = ContestStore>(
  component: Component,
  { useStore, props, prepare }: Options<Store> = {},
) {
  localStorage.clear()
  const pinia = createPinia()
  const store = (useStore ?? useCompetitionStore)(pinia) as Store
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:path(.*)*', component: nothing }],
  })
  const showLogin = vi.fn()
  provideHost({ store, frontEnd: { ...contestTraits, isContest: !useStore }, showLogin })
  prepare?.(store)

  const plugins = [pinia, router, createTranslator('zh_CN')]
  const wrapper = mount(component, { props, attachTo: document.body, global: { plugins } })
  return { wrapper, store, router, showLogin }
}

/** Runs a composition function in a component of such an app. */
export function runInApp<Result, Store extends AppStore = ContestStore>(
  compose: () => Result,
  options?: Options<Store>,
) {
  let result!: Result
  const setup = () => {
    result = compose()
  }
  const app = mountApp({ ...nothing, setup }, options)
  return { ...app, result }
}
