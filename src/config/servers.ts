/*
 * The servers of all apps, by the settings that hold their addresses. The content policy is made from
 * this list: the built app reaches what stands here, and nothing else. The build reads the names alone.
 */

export const APP_COMPETITION_DOMAIN = () => import.meta.env.APP_COMPETITION_DOMAIN
export const APP_COS_DOMAIN = () => import.meta.env.APP_COS_DOMAIN
export const APP_BASE_API_STUD_TCR = () => import.meta.env.APP_BASE_API_STUD_TCR
export const APP_BASE_API = () => import.meta.env.APP_BASE_API
export const APP_BASE_API_1 = () => import.meta.env.APP_BASE_API_1
export const APP_BASE_API_3 = () => import.meta.env.APP_BASE_API_3
export const APP_BASE_API_4 = () => import.meta.env.APP_BASE_API_4
