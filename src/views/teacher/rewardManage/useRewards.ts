import { until } from '@vueuse/core'
import { ref, watch } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import { usePagedList } from '@/components/page/usePagedList'
import { useServerAction } from '@/components/page/useServerAction'
import { useTeacherStore } from '@/store/teacher'
import { askFirst } from '../parts/askFirst'
import { onceOnly } from '../parts/onceOnly'
import { runChecked } from '../parts/runChecked'
import { useStudentPicker } from '../studentPicker/useStudentPicker'

/** The teacher's own certificates, and whom the chosen one goes to. */
export function useRewards() {
  const store = useTeacherStore()
  const action = useServerAction()
  const picker = useStudentPicker({ action, failText: '获取学生列表，请稍后再试！' })

  const list = usePagedList({
    limit: 12,
    async load(query, call) {
      const { data } = await api.getRewardList(query, call)
      // Certificates bear the name of the institution.
      await store.completeSignIn()
      return data.list
    },
    failText: '获取奖状数据失败，请稍后再试！',
    action,
  })

  /** Id of the certificate to give. It must be in sight. */
  const active = ref<Id>()
  watch(list.rows, () => (active.value = undefined))

  function give() {
    const award = { student_ids: picker.student, reward_id: active.value! }
    return picker.sendTo(() => api.awardsReward(award))
  }

  async function publish() {
    const isOver = await runChecked(action, {
      flaw() {
        if (active.value === undefined) return '请选勾选奖状'
        if (picker.classId === undefined) return '请选择班级'
        return picker.student.length === 0 && '请选勾选学生'
      },
      act: () =>
        onceOnly({
          act: give,
          done: '颁发成功',
          unsure: '是否已颁发',
          advice: '学生可能已经收到奖状！',
        }),
      failText: '颁发失败，请稍后再试！',
    })
    if (isOver) active.value = undefined
  }

  async function deleteReward(id: Id) {
    if (!(await askFirst('请确认是否删除？'))) return
    const remove = () =>
      onceOnly({
        act: () => api.deleteReward({ id }),
        done: '删除成功',
        unsure: '奖状是否已删除',
      })
    const isOver = await action.run(remove, '删除失败，请稍后再试！')
    // What the server refuses may be gone already.
    void (isOver ? list.reload() : list.repeat())
  }

  /** A certificate is made beside all else: what the screen loads just then comes first. */
  async function showNewest() {
    await until(action.lockUp).toBe(false)
    await list.turnTo(1)
  }

  void list.turnTo(1).then(picker.getClassLists)

  return { picker, list, active, publish, deleteReward, showNewest }
}
