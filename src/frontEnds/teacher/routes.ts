import type { RouteRecordRaw } from 'vue-router'

/** The routes of the teacher app. */
export const teacherRoutes: RouteRecordRaw[] = []
