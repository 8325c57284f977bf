/*
 * Builds the route table of the student app, with views that load when they are first visited.
 * Whatever lies below `/student` is a child of one layout, while the sign-in and the test page
 * stand outside it. Drill routes share a single screen component, which `drillScreen` joins with a
 * drill module; `levelScreen` does the same for the papers of one common module. The root leads to
 * `/student/myWork`, and an unknown address goes to the root and so ends there as well.
 */
import { h } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import type { DrillOf } from '@/drills/drill'
import autumn from '@/scenes/student/bg_autumn.jpg'
import ground from '@/scenes/student/bg_setting.jpg'
import spring from '@/scenes/student/bg_spring.jpg'
import sunrise from '@/scenes/student/bg_sz.jpg'
import pairs from '@/scenes/student/bg_yxllk.jpg'
import summer from '@/scenes/student/bg_summer.jpg'
import winter from '@/scenes/student/bg_winter.jpg'
import examination from '@/scenes/student/jianding_bg.jpg'

/**
 * Three routes share this loader and differ in their `props`, which the router hands to the
 * component.
 */
const PlaceholderScreen = () => import('@/views/student/parts/PlaceholderScreen.vue')

/** Every drill has a screen of its own, so that none takes over another's settings. */
const drillScreen = (
  name: string,
  load: () => Promise<DrillOf<object>>,
  bgUrl?: string,
): RouteRecordRaw => ({
  path: name,
  name,
  meta: bgUrl ? { bgUrl } : { bgColor: 'var(--slate)' },
  // The router calls this on the first visit and keeps the component it resolves to. Each route
  // gets a wrapper object of its own, so going from one drill to another changes the component
  // type, and Vue mounts a new screen instead of reusing the old one with its state.
  async component() {
    // Both downloads start together, so the wait is that of the slower one. If either fails, the
    // promise rejects and the route does not open.
    const [{ default: DrillScreen }, drill] = await Promise.all([
      import('@/views/student/drill/DrillScreen.vue'),
      load(),
    ])
    // A picture makes the screen bright: `twins` passes `spring` and gets `true`, while
    // `levelSpecial` passes none and gets `false` along with the slate colour.
    return { render: () => h(DrillScreen, { drill, isBright: bgUrl !== undefined }) }
  },
})

/**
 * The import stands in a type and vanishes from the built code, so the papers still load on
 * demand. A name the module does not export fails the type check.
 */
type LevelPaper = keyof typeof import('@/drills/levelPapers')

/**
 * One name serves as path, route name and export: `levelIdentify` opens `/student/levelIdentify`
 * and shows the export `levelIdentify`. Renaming the export therefore changes the address too.
 */
const levelScreen = (name: LevelPaper, bgUrl?: string) =>
  drillScreen(name, async () => (await import('@/drills/levelPapers'))[name], bgUrl)

/** Below `/student`, each under its name. */
const screens: RouteRecordRaw[] = [
  {
    path: 'abacusApplication',
    name: 'abacusApplication',
    component: () => import('@/views/student/abacusApplication/AbacusApplication.vue'),
    meta: { bgUrl: autumn },
  },
  drillScreen('formulasV2', async () => (await import('@/drills/formulasV2')).formulasV2),
  drillScreen('drawBead', async () => (await import('@/drills/drawbead')).drawbead),
  drillScreen('leveldrillV2', async () => (await import('@/drills/leveldrillV2')).leveldrillV2),
  drillScreen('multiDivisCalc', async () => (await import('@/drills/settopic')).multiDivisCalc),
  drillScreen('plminCalc', async () => (await import('@/drills/settopic')).plminCalc),
  drillScreen('plminusV2', async () => (await import('@/drills/plminusV2')).plminusV2),
  drillScreen('multidrillV2', async () => (await import('@/drills/multidrillV2')).multidrillV2),
  drillScreen('dividedrillV2', async () => (await import('@/drills/dividedrillV2')).dividedrillV2),
  {
    path: 'myWork/:id?',
    name: 'myWork',
    // The id is optional, and the redirect from `/` needs the form without it. Were this path
    // renamed alone, `/` and the catch-all would send each other round in a loop.
    component: () => import('@/views/student/myWork/MyWork.vue'),
    meta: { bgUrl: winter },
  },
  {
    path: 'pastWork',
    name: 'pastWork',
    component: () => import('@/views/student/pastWork/PastWork.vue'),
    meta: { bgColor: 'var(--slate)' },
  },
  {
    path: 'allResult/:id',
    name: 'allResult',
    // Here the id is required: `/student/allResult` alone matches nothing but the catch-all and
    // ends at `myWork`.
    component: () => import('@/views/student/allResult/AllResult.vue'),
    meta: { bgColor: 'var(--slate)' },
  },
  drillScreen('dsjj', async () => (await import('@/drills/dsjj')).dsjj),
  drillScreen('dbz', async () => (await import('@/drills/dbz')).dbz),
  drillScreen('twins', async () => (await import('@/drills/twins')).twins, spring),
  levelScreen('levelIdentify', examination),
  levelScreen('levelIdentifySecond', examination),
  levelScreen('expertIdentify', examination),
  levelScreen('levelSpecial'),
  levelScreen('expertSpecial'),
  {
    path: 'oneLessonOnePractice',
    name: 'oneLessonOnePractice',
    component: () => import('@/views/student/oneLessonOnePractice/OneLessonOnePractice.vue'),
    meta: { bgUrl: summer },
  },
  {
    path: 'yxllk',
    name: 'yxllk',
    component: () => import('@/views/student/yxllk/Yxllk.vue'),
    meta: { bgUrl: pairs },
  },
  {
    path: 'sz',
    name: 'sz',
    component: () => import('@/views/student/sz/Sz.vue'),
    meta: { bgUrl: sunrise },
  },
  {
    path: 'set',
    name: 'set',
    component: () => import('@/views/student/set/Set.vue'),
    meta: { bgUrl: ground },
  },
  { path: 'ltjj', name: 'ltjj', component: () => import('@/views/student/ltjj/Ltjj.vue') },
  {
    path: 'abacus',
    name: 'abacus',
    // A route may come without `meta`, so a reader of it has to cope with neither `bgUrl` nor
    // `bgColor` being there.
    component: () => import('@/views/student/abacus/AbacusMode.vue'),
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
  {
    path: 'hby',
    name: 'hby',
    component: () => import('@/views/student/hby/HbyMain.vue'),
    meta: { bgColor: 'var(--slate)' },
  },
]

/** The routes of the student app. */
export const studentRoutes: RouteRecordRaw[] = [
  { path: '/', name: 'index', redirect: '/student/myWork' },
  { path: '/login', name: 'login', component: () => import('@/views/student/login/Login.vue') },
  {
    path: '/test',
    name: 'test',
    component: () => import('@/components/generatorTest/GeneratorTest.vue'),
  },
  {
    path: '/student',
    name: 'student',
    component: () => import('@/views/student/layout/StudentIndex.vue'),
    children: screens,
  },
  { path: '/:unknown(.*)*', redirect: '/' },
]
