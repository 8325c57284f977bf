import type { RouteRecordRaw } from 'vue-router'
import ground from '@/scenes/student/bg_setting.jpg'
import winter from '@/scenes/student/bg_winter.jpg'

const PlaceholderScreen = () => import('@/views/student/parts/PlaceholderScreen.vue')

/** Below `/student`, each under its name. */
const screens: RouteRecordRaw[] = [
  {
    path: 'myWork/:id?',
    name: 'myWork',
    component: () => import('@/views/student/myWork/MyWork.vue'),
    meta: { bgUrl: winter },
  },
  {
    path: 'pastWork',
    name: 'pastWork',
    component: () => import('@/views/student/pastWork/PastWork.vue'),
    meta: { isDark: true },
  },
  {
    path: 'allResult/:id',
    name: 'allResult',
    component: () => import('@/views/student/allResult/AllResult.vue'),
    meta: { isDark: true },
  },
  {
    path: 'set',
    name: 'set',
    component: () => import('@/views/student/set/Set.vue'),
    meta: { bgUrl: ground },
  },
  {
    path: 'personal',
    name: 'personal',
    component: () => import('@/views/student/personal/Personal.vue'),
    meta: { bgUrl: ground },
  },
  {
    path: 'intellectGame',
    name: 'intellectGame',
    component: PlaceholderScreen,
    props: { title: '启智游戏', text: '敬请期待' },
    meta: { bgUrl: ground },
  },
  {
    path: 'sggr',
    name: 'sggr',
    component: PlaceholderScreen,
    props: { title: '水果干扰', text: 'unknown' },
  },
  {
    path: 'bdzyz',
    name: 'bdzyz',
    component: PlaceholderScreen,
    props: { title: '病毒遭遇战', left: true, height: 16.9, text: 'unknown' },
  },
]

/** The routes of the student app. */
export const studentRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'index', redirect: '/student/myWork' },
  { path: '/login', name: 'login', component: () => import('@/views/student/login/Login.vue') },
  {
    path: '/student',
    name: 'student',
    component: () => import('@/views/student/layout/StudentIndex.vue'),
    children: screens,
  },
  { path: '/:unknown(.*)*', redirect: '/' },
]
