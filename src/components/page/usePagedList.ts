import { computed, readonly, ref, shallowRef } from 'vue'
import type { Page } from '@/api/schoolTypes'
import { recordsOf } from '@/utils/recordsOf'
import { useServerAction } from './useServerAction'

interface Options<Row> {
  /** Rows a page. */
  limit: number
  load(query: { page: number; limit: number }): Promise<Page<Row>>
  /** What the user reads when the server gives no reason for a failure. */
  failText: string
  /** The list is empty while a page loads, and after a failure. Else the former rows stay. */
  empties?: boolean
  /** The page number changes with the rows, not with the tap. */
  turnsLate?: boolean
  /** Places that the screen itself takes behind the last row: a tile that adds one. */
  ownPlaces?: number
  /** The screen's own lock, where other operations must not run beside a load. */
  action?: ReturnType<typeof useServerAction>
}

/** A list that the server hands out page by page. One page loads at a time; other wishes are dropped. */
export function usePagedList<Row>({
  limit,
  load,
  failText,
  empties = false,
  turnsLate = false,
  ownPlaces = 0,
  action = useServerAction(),
}: Options<Row>) {
  const { lockUp, refresh } = action
  const rows = shallowRef<Row[]>([])
  const page = ref(1)
  const total = ref(0)
  /** The last load has failed, or goes on: no rows does not mean that there are none. */
  const isMissing = ref(false)
  const perPage = ref(limit)
  const pagesFor = (count: number, size: number) =>
    Math.max(Math.ceil((count + ownPlaces) / size), 1)

  /** How often a page was asked for. */
  let turns = 0

  async function show(wanted: number, turn: number): Promise<void> {
    const reply = await load({ page: wanted, limit })
    // A slow page gives way to the one that was wanted after it.
    if (turn !== turns) return
    if (!Array.isArray(reply.data)) throw new TypeError('The reply lacks its rows')
    const count = Number(reply.total) || 0
    const size = Number(reply.per_page) || limit
    // The last row of the last page may be gone.
    const last = pagesFor(count, size)
    if (reply.data.length === 0 && wanted > last) return show(last, turn)

    // The kit's pager turns by itself when its page lies behind the total: the page comes first.
    page.value = wanted
    perPage.value = size
    total.value = count
    rows.value = recordsOf(reply.data)
  }

  /** Resolves with whether the page has been loaded. */
  async function turnTo(wanted: number): Promise<boolean> {
    if (lockUp.value) return false
    if (!turnsLate) page.value = wanted
    if (empties) rows.value = []
    const turn = (turns += 1)
    isMissing.value = true
    const isLoaded = await refresh(() => show(wanted, turn), failText)
    if (turn === turns) isMissing.value = !isLoaded
    return isLoaded && turn === turns
  }

  return {
    limit,
    rows,
    page: readonly(page),
    /** Count of rows on all pages. */
    total: readonly(total),
    /** Count of pages, at least one. */
    pages: computed(() => pagesFor(total.value, perPage.value)),
    isMissing: readonly(isMissing),
    lockUp,
    turnTo,
    reload: () => turnTo(page.value),
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>
