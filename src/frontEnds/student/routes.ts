import type { RouteRecordRaw } from 'vue-router'

/** The routes of the student app. */
export const studentRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'index', component: () => import('@/views/student/home/Home.vue') },
  { path: '/login', name: 'login', component: () => import('@/views/student/login/Login.vue') },
  { path: '/:unknown(.*)*', redirect: '/' },
]
