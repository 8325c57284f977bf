import { toast } from '@/utils/toast'

/** The server has not taken what a student has played. It goes out later. */
export const tellUnsaved = () =>
  toast('error', '提交用户数据失败!答案已保存在平板上，稍后会自动提交，不用重做。')
