import { toast } from '@/utils/toast'

/** The server has not taken what a student has played. Unless it was refused, that goes out later. */
export const tellUnsaved = (isRefused: boolean) =>
  toast(
    'error',
    `提交用户数据失败!${isRefused ? '' : '答案已保存在平板上，稍后会自动提交，不用重做。'}`,
  )
