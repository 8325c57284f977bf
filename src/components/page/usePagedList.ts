import { computed, readonly, ref, shallowRef } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import type { Page } from '@/api/schoolTypes'
import { recordsOf } from '@/utils/recordsOf'
import { useListLoad } from './useListLoad'
import { useServerAction } from './useServerAction'

interface PageQuery {
  page: number
  limit: number
}

interface Options<Reply extends Page, Filter extends object> {
  /** Rows a page. */
  limit: number
  /** What is asked for beside the page, as it is when the user asks. */
  filter?(): Filter
  load(query: PageQuery & Filter, call?: CallOptions): Promise<Reply>
  /** Shows what has come with the rows. */
  show?(reply: Reply): void
  /** What the user reads when the server gives no reason for a failure. */
  failText: string
  /** What stands in the place of the rows where there are none. */
  noneText?: string
  /** Places that the screen itself takes behind the last row: a tile that adds one. */
  ownPlaces?: number
  /** The screen's own lock, where other operations must not run beside a load. */
  action?: ReturnType<typeof useServerAction>
  /** A page opens with the rows, once they are there. */
  isAsked?: boolean
}

/**
 * A list that the server hands out page by page. One page loads at a time; other wishes are dropped.
 * Until the new rows are there, the former ones stay under their own page number.
 */
export function usePagedList<Reply extends Page, Filter extends object = object>({
  limit,
  filter,
  load,
  show,
  failText,
  noneText,
  ownPlaces = 0,
  action = useServerAction(),
  isAsked,
}: Options<Reply, Filter>) {
  const { lockUp } = action
  const rows = shallowRef<Reply['data']>([])
  const page = ref(1)
  const total = ref(0)
  const perPage = ref(limit)
  const pagesFor = (count: number, size: number) =>
    Math.max(Math.ceil((count + ownPlaces) / size), 1)
  const isEmpty = () => rows.value.length === 0
  const loading = useListLoad({ failText, noneText, isEmpty, action, isAsked })

  async function ask(query: PageQuery & Filter, call?: CallOptions): Promise<() => void> {
    const reply = await load(query, call)
    if (!Array.isArray(reply.data)) throw new TypeError('The reply lacks its rows')
    const count = Number(reply.total) || 0
    const size = Number(reply.per_page) || limit
    // The last row of the last page may be gone.
    const last = pagesFor(count, size)
    if (reply.data.length === 0 && query.page > last) return ask({ ...query, page: last }, call)

    return () => {
      // The kit's pager turns by itself when its page lies behind the total: the page comes first.
      page.value = query.page
      perPage.value = size
      total.value = count
      rows.value = recordsOf(reply.data)
      show?.(reply)
    }
  }

  /** Resolves with whether the page has been loaded. */
  async function turnTo(wanted: number): Promise<boolean> {
    if (lockUp.value) return false
    const query = { ...filter?.(), page: wanted, limit } as PageQuery & Filter
    return loading.load((call) => ask(query, call))
  }

  /** The first page of another list: the rows of the former one must not pass for its own. */
  async function begin(): Promise<boolean> {
    if (lockUp.value) return false
    page.value = 1
    total.value = 0
    rows.value = []
    return turnTo(1)
  }

  return {
    limit,
    rows,
    page: readonly(page),
    /** Count of rows on all pages. */
    total: readonly(total),
    /** Count of pages, at least one. */
    pages: computed(() => pagesFor(total.value, perPage.value)),
    lockUp,
    turnTo,
    begin,
    reload: () => turnTo(page.value),
    missing: loading.missing,
    none: loading.none,
    repeat: loading.repeat,
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Page<Row>>>
