import { onScopeDispose } from 'vue'
import { useRouter, type LocationQueryRaw } from 'vue-router'

const forEver = new Promise<never>(() => {})

/** A visit to the information screen, up to its end in another screen. */
export function useVisit() {
  const router = useRouter()
  let isOver = false
  let isOpening = false
  onScopeDispose(() => {
    isOver = true
  })

  /** What came too late for this visit is waited for in vain: by then a paper may be in progress. */
  const whileHere = <Reply>(reply: Promise<Reply>): Promise<Reply> =>
    reply.finally(() => (isOver ? forEver : undefined))

  /** Opens the play screen, however often it is ordered, once. */
  async function openPlay(query?: LocationQueryRaw) {
    if (isOver || isOpening) return
    isOpening = true
    try {
      const detour = await router.push({ path: '/competition/play', query })
      if (!detour) return
    } catch (error) {
      console.error('The play screen does not open:', String(error))
    }
    isOpening = false
  }

  return { whileHere, openPlay }
}

export type Visit = ReturnType<typeof useVisit>
