import type { GroupCalls } from './calls'

/** The practices that the school has chosen; the app shows some others unasked. */
const names = [
  '例题讲解',
  '加减算',
  '乘除算',
  '级别专项',
  '能手专项',
  '等级鉴定',
  '能手鉴定',
  '定数加减',
  '打百子',
  '影像连连看',
  '算盘',
  '时钟',
  '一脑双算',
]

export const moduleCalls: GroupCalls = {
  signedIn: {
    'GET /student/modular/list': () => ({ list: names.map((name) => ({ name, is_show: 1 })) }),
  },
}
