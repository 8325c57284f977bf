/*
 * Builds the route table of the teacher app, with views that load when they are first visited. The
 * working screens are children of the layout at `/teacher`, while the sign-in and the test page
 * stand outside it. The root leads to `/teacher/home`, and unknown addresses get there by way of
 * the root.
 */
import type { RouteRecordRaw } from 'vue-router'

/** Below `/teacher`, each under its name. */
const screens: RouteRecordRaw[] = [
  { path: 'home', name: 'home', component: () => import('@/views/teacher/home/Home.vue') },
  {
    path: 'publishWork',
    name: 'publishWork',
    // The router itself does nothing with this flag; it merely carries it for code that reads the
    // route's `meta`.
    component: () => import('@/views/teacher/publishWork/PublishWork.vue'),
    meta: { beforeRedirectConfirm: true },
  },
  {
    path: 'chakanxuesheng',
    name: 'chakanxuesheng',
    component: () => import('@/views/teacher/chakanxuesheng/Chakanxuesheng.vue'),
  },
  {
    path: 'chakanzuoye',
    name: 'chakanzuoye',
    component: () => import('@/views/teacher/chakanzuoye/Chakanzuoye.vue'),
  },
  {
    path: 'banjiguanli',
    name: 'banjiguanli',
    component: () => import('@/views/teacher/banjiguanli/Banjiguanli.vue'),
  },
  {
    path: 'rewardManage',
    name: 'rewardManage',
    component: () => import('@/views/teacher/rewardManage/RewardManage.vue'),
  },
  { path: 'set', name: 'set', component: () => import('@/views/teacher/set/Set.vue') },
]

/** The routes of the teacher app. */
export const teacherRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'index', redirect: '/teacher/home' },
  { path: '/login', name: 'login', component: () => import('@/views/teacher/login/Login.vue') },
  {
    path: '/test',
    name: 'test',
    component: () => import('@/components/generatorTest/GeneratorTest.vue'),
  },
  {
    path: '/teacher',
    name: 'teacher',
    // If `home` were renamed without the redirect above, `/` and the catch-all would loop.
    component: () => import('@/views/teacher/layout/TeacherIndex.vue'),
    children: screens,
  },
  { path: '/:unknown(.*)*', redirect: '/' },
]
