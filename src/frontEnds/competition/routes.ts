import { START_LOCATION, type NavigationGuard, type RouteRecordRaw } from 'vue-router'
import { useCompetitionStore } from '@/store/competition'

const meta = { keepAlive: false }

/**
 * A contest that was interrupted by a restart goes on from the information screen: it asks the
 * server where the paper stands, and how much time is left. A training goes on here, unless it is
 * over.
 */
const resumeFirst: NavigationGuard = ({ query }, from) => {
  if (from !== START_LOCATION) return true
  const { competitionStatus, trainStatus } = useCompetitionStore()
  const isTraining = competitionStatus.scheduleId === '' && (trainStatus || query.eventId)
  return Boolean(isTraining) || '/competition/info'
}

/** Without a person's accounts there is nothing to pick. */
const lookUpFirst: NavigationGuard = () =>
  useCompetitionStore().competitionList.length > 0 || '/login'

const competitionScreens: RouteRecordRaw[] = [
  {
    path: 'index',
    name: 'index',
    component: () => import('@/views/competition/index/Index.vue'),
    beforeEnter: lookUpFirst,
  },
  { path: 'info', name: 'info', component: () => import('@/views/competition/info/Info.vue') },
  {
    path: 'setting',
    name: 'setting',
    component: () => import('@/views/competition/setting/Setting.vue'),
  },
  {
    path: 'play',
    name: 'play',
    component: () => import('@/views/competition/play/Competition.vue'),
    beforeEnter: resumeFirst,
  },
  {
    path: 'preview',
    name: 'preview',
    component: () => import('@/views/competition/preview/Preview.vue'),
  },
  {
    path: 'reportCard',
    name: 'reportCard',
    component: () => import('@/views/competition/reportCard/ReportCard.vue'),
  },
].map((route) => ({ ...route, meta }))

/** The routes of the contest client. */
export const competitionRoutes: RouteRecordRaw[] = [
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
