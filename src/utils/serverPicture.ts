import { schoolApi } from '@/config/settings'

/** The address of a picture that the students' and teachers' server keeps under a path. */
export const serverPicture = (path: unknown, fallback: string) =>
  typeof path === 'string' && path ? schoolApi() + path : fallback
