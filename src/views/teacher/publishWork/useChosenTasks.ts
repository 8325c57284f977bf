import { getCurrentScope, ref, watch } from 'vue'
import type { SelectedTaskRow } from '@/api/schoolTypes'
import { useServerAction } from '@/components/page/useServerAction'
import { toast } from '@/utils/toast'
import { gQa } from './gQa'

/** The tasks of a homework, with their questions and their abacus style. */
export function useChosenTasks() {
  const questions = useServerAction()
  const screen = getCurrentScope()
  const selectedTaskList = ref<SelectedTaskRow[]>([])

  /** Of this homework alone; the teacher's own abacus stays as it is. */
  const abacusConfig = ref({
    abacusFinger: '1',
    abacusStyle: 'blue',
    abacusSpeed: 'middle',
    abacusMulti: 'frontMulti',
  })
  function updateAbacusStyles() {
    for (const row of selectedTaskList.value) {
      if (row.mode !== 'kszy') row.data.abacusConfig = { ...abacusConfig.value }
    }
  }
  watch(abacusConfig, updateAbacusStyles, { deep: true })

  function addTask(row: SelectedTaskRow) {
    selectedTaskList.value.push(row)
    toast('success', '添加成功')
  }

  function removeTask(place: number) {
    selectedTaskList.value.splice(place, 1)
  }

  /** It ends with the screen: nothing of it reaches the next one. */
  const makeQuestions = (rows: readonly SelectedTaskRow[]) =>
    questions.run(async () => {
      for (const row of rows) {
        try {
          const notice = screen?.active && (await gQa(row))
          if (notice && screen.active) toast('warning', notice)
        } catch (error) {
          if (screen?.active) throw error
        }
      }
    })

  return { selectedTaskList, abacusConfig, updateAbacusStyles, addTask, removeTask, makeQuestions }
}
