import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia } from 'pinia'
import { afterEach, vi } from 'vitest'
import type { Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createTranslator } from '@/i18n'
import { contestTraits } from '@/frontEnds/competition/traits'
import { useCompetitionStore } from '@/store/competition'
import { provideHost } from '@/utils/host'

type Store = ReturnType<typeof useCompetitionStore>

interface Options {
  props?: Record<string, unknown>
  /** Fills the store before the part is created. */
  prepare?: (store: Store) => void
}

enableAutoUnmount(afterEach)

const nothing: Component = { render: () => null }

/**
 * Mounts a part of the contest client with what the start of the page gives it: a fresh store, a
 * router that knows every path, the translator and the host.
 */
export function mountApp(component: Component, { props, prepare }: Options = {}) {
  localStorage.clear()
  const pinia = createPinia()
  const store = useCompetitionStore(pinia)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:path(.*)*', component: nothing }],
  })
  const showLogin = vi.fn()
  provideHost({ store, frontEnd: contestTraits, showLogin })
  prepare?.(store)

  const plugins = [pinia, router, createTranslator('zh_CN')]
  const wrapper = mount(component, { props, attachTo: document.body, global: { plugins } })
  return { wrapper, store, router, showLogin }
}

/** Runs a composition function in a component of such an app. */
export function runInApp<Result>(compose: () => Result, options?: Options) {
  let result!: Result
  const setup = () => {
    result = compose()
  }
  const app = mountApp({ ...nothing, setup }, options)
  return { ...app, result }
}
