/*
 * Route table of the contest client. The login and the two pages of terms stand at the top level,
 * while the working screens are children of the `competition` layout route, so `index` is reached
 * at `/competition/index`. Views are imported when their route is first visited. The name
 * `competition` has to stay at the top level, because `frontEndOf` recognises this client by it.
 */
import type { RouteRecordRaw } from 'vue-router'

/**
 * One object shared by the login, the terms pages and the child screens, so a change to it reaches
 * them all.
 */
const meta = { keepAlive: false }

const competitionScreens: RouteRecordRaw[] = [
  { path: 'index', name: 'index', component: () => import('@/views/competition/index/Index.vue') },
  { path: 'info', name: 'info', component: () => import('@/views/competition/info/Info.vue') },
  {
    path: 'setting',
    name: 'setting',
    component: () => import('@/views/competition/setting/Setting.vue'),
  },
].map((route) => ({ ...route, meta }))

/** The routes of the contest client. */
export const competitionRoutes = (): RouteRecordRaw[] => [
  { path: '/', name: 'home', redirect: '/login' },
  {
    path: '/login',
    name: 'login',
    component: () => import('@/views/competition/login/Login.vue'),
    meta,
  },
  {
    path: '/privacy',
    name: 'privacy',
    component: () => import('@/views/competition/terms/Privacy.vue'),
    meta,
  },
  {
    path: '/services',
    name: 'services',
    component: () => import('@/views/competition/terms/Services.vue'),
    meta,
  },
  {
    path: '/competition',
    name: 'competition',
    component: () => import('@/views/competition/layout/Layout.vue'),
    children: competitionScreens,
  },
  { path: '/:unknown(.*)*', redirect: '/' },
]
