import './polyfills'
import '@fontsource-variable/noto-sans-sc'
import { frontEnd } from '@front-end'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory } from 'vue-router'
import App from './App.vue'
import { recoverScreens } from './app/recoverScreens'
import { frontEndOf } from './config/frontEndTable'
import { validateLogin } from './config/router/guard'
import { createTranslator } from './i18n'
import { findNewestState } from './store/base/savedState'
import './assets/font/ownTexts.css'
import './style/index.css'
import { provideHost } from './utils/host'

async function start() {
  const routes = frontEnd.routes()
  const { storeKey } = frontEndOf(routes) ?? {}
  if (storeKey) await findNewestState(storeKey)

  const pinia = createPinia()
  const store = frontEnd.useStore(pinia)

  // Hash addresses: the app is served from any folder, and from the device's own files.
  const router = createRouter({ history: createWebHashHistory(), routes })

  provideHost({
    store,
    routeNames: routes.map(({ name }) => name),
    showLogin: () => void router.replace({ name: 'login' }),
  })
  validateLogin(store, router)
  recoverScreens(router)

  createApp(App).use(pinia).use(router).use(createTranslator(store.locale)).mount('#app')
}

void start()
