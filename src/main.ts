/*
 * Starts the chosen front end: saved state first, then store, router and host, and the mounted app
 * last. The polyfills are imported first because modules run in the order of their imports.
 */
import './polyfills'
import '@fontsource-variable/noto-sans-sc'
import { frontEnd } from '@front-end'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory } from 'vue-router'
import App from './App.vue'
import { validateLogin } from './app/guard'
import { recoverScreens } from './app/recoverScreens'
import { createTranslator } from './i18n'
import { findNewestState } from './store/base/savedState'
import './assets/font/ownTexts.css'
import './style/index.css'
import { provideHost } from './utils/host'

async function start() {
  await findNewestState(frontEnd.storageKey)

  const pinia = createPinia()
  const store = frontEnd.useStore(pinia)

  // Hash addresses: the app is served from any folder, and from the device's own files.
  const router = createRouter({ history: createWebHashHistory(), routes: frontEnd.routes })

  provideHost({
    store,
    frontEnd,
    // Without a `login` route, as where `routes` is empty, this does nothing instead of failing on
    // an unknown name.
    showLogin: () => router.hasRoute('login') && void router.replace({ name: 'login' }),
  })
  // Both calls come before `.use(router)`, which starts the first navigation.
  validateLogin(frontEnd, store, router)
  recoverScreens(router)

  createApp(App)
    .use(pinia)
    .use(router)
    .use(createTranslator(store.locale ?? 'zh_CN'))
    .mount('#app')
}

void start()
