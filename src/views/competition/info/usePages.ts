import { ref } from 'vue'

export type PageName =
  'main' | 'testSound' | 'downloading' | 'sign' | 'waiting' | 'roundOut' | 'reportCard' | 'over'

/** Which page of the information screen shows. */
export function usePages() {
  const page = ref<PageName>('main')

  /** Back to the main page, unless another one than these has come up meanwhile. */
  function leavePage(...pages: PageName[]) {
    if (pages.includes(page.value)) page.value = 'main'
  }

  return { page, leavePage }
}

export type Pages = ReturnType<typeof usePages>
