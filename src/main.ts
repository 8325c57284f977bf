import '@fontsource-variable/noto-sans-sc'
import { frontEnd } from '@front-end'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory } from 'vue-router'
import App from './App.vue'
import { validateLogin } from './config/router/guard'
import { createTranslator } from './i18n'
import './style/index.css'
import { provideHost } from './utils/host'

const pinia = createPinia()
const store = frontEnd.useStore(pinia)

// Hash addresses: the app is served from any folder, and from the device's own files.
const router = createRouter({ history: createWebHashHistory(), routes: frontEnd.routes() })

provideHost({
  store,
  routeNames: router.options.routes.map(({ name }) => name),
  showLogin: () => void router.replace({ name: 'login' }),
})
validateLogin(store, router)

createApp(App).use(pinia).use(router).use(createTranslator(store.locale)).mount('#app')
