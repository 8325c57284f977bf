/**
 * The servers of all apps, by the settings that hold their addresses. The content policy is made from
 * this list: the built app reaches what stands here, and nothing else. The build reads the names alone.
 */
export const servers = {
  APP_COMPETITION_DOMAIN: () => import.meta.env.APP_COMPETITION_DOMAIN,
  APP_COS_DOMAIN: () => import.meta.env.APP_COS_DOMAIN,
  APP_BASE_API_STUD_TCR: () => import.meta.env.APP_BASE_API_STUD_TCR,
  APP_BASE_API: () => import.meta.env.APP_BASE_API,
  APP_BASE_API_1: () => import.meta.env.APP_BASE_API_1,
  APP_BASE_API_3: () => import.meta.env.APP_BASE_API_3,
  APP_BASE_API_4: () => import.meta.env.APP_BASE_API_4,
}
