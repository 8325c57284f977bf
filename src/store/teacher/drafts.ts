import { until } from '@vueuse/core'
import { mapValues, sumBy } from 'es-toolkit'
import { computed, shallowRef, watch, type Ref } from 'vue'
import { recordsOf } from '@/utils/recordsOf'
import { PATIENCE } from '../base/deliveries'
import type { Persistence } from '../base/persistence'
import { isRecord } from '../base/stateParts'

type Values = Record<string, unknown>
type Fields = Record<string, Ref>

interface SignIn {
  token: Ref<string>
  user: Ref<string>
}

export interface Draft {
  /** Teacher and form. */
  name: string
  /** The screen that it belongs to. */
  holder: string
  /** Until then that screen is sending the form, unless it says otherwise. */
  sendsUntil: number
  /** How many pieces of it that screen still had to send. */
  unsent: number
  values: Values
}

/** Milliseconds for which a screen that has fallen silent counts as sending. */
const SILENCE = 10_000

/** Web Crypto is missing on pages from a plain-HTTP server. */
const newHolder = () => `${Date.now()}.${Math.random()}`

/** Not for longer than a screen ever says: a clock may have been put back. */
export const isSending = ({ sendsUntil }: Draft) => {
  const left = sendsUntil - Date.now()
  return left > 0 && left <= SILENCE
}

/** Unfinished forms. Each waits here until its teacher opens it again. */
export function useDrafts({ mutation }: Persistence, { token, user }: SignIn) {
  const drafts = shallowRef<Draft[]>([])
  const nameOf = (form: string) => `${user.value}/${form}`
  const replace = mutation((former?: Draft, draft?: Draft) => {
    const others = recordsOf(drafts.value).filter((one) => one !== former)
    drafts.value = draft ? [...others, draft] : others
  })

  /**
   * For the setup of a form's screen. What it saves stays when the screen goes, and belongs to this
   * screen until another one takes it over, in this tab or in another.
   */
  function openDraft(form: string, fields: Fields, isUnfinished: () => boolean) {
    const name = nameOf(form)
    let holder = newHolder()
    let isSaved = false
    let sendsUntil = 0
    let countUnsent = () => 0

    const own = () => recordsOf(drafts.value).find((one) => one.holder === holder)
    /** The teacher's other drafts of the form, the newest last. */
    const others = () =>
      recordsOf(drafts.value).filter(
        (one) => one.name === name && one.holder !== holder && isRecord(one.values),
      )

    /** Returns whether the form is still this screen's. */
    function save(): boolean {
      const former = own()
      if (isSaved && !former) return false
      // A copy, just as a restart would find it: the screen goes on with its own.
      const held = JSON.stringify(mapValues(fields, ({ value }): unknown => value))
      const values = JSON.parse(held) as Values
      replace(former, { name, holder, sendsUntil, unsent: countUnsent(), values })
      isSaved = true
      return true
    }

    function drop() {
      replace(own())
      holder = newHolder()
      isSaved = false
    }

    function takeOver(draft: Draft) {
      for (const [field, { value }] of Object.entries(fields)) {
        fields[field].value = draft.values[field] ?? value
      }
      save()
      replace(draft)
    }

    /** Tells other screens meanwhile that the form is on its way, and how much of it is left. */
    async function whileSending(send: () => Promise<void>, count: () => number) {
      countUnsent = count
      function tell() {
        sendsUntil = Date.now() + SILENCE
        save()
      }
      const timer = setInterval(tell, SILENCE / 4)
      tell()
      try {
        await send()
      } finally {
        clearInterval(timer)
        sendsUntil = 0
      }
    }

    // At once: the page may start anew right after the sign-out.
    watch(token, (token) => !token && isUnfinished() && save(), { flush: 'sync' })

    return { others, save, drop, takeOver, whileSending }
  }

  /**
   * Fills in what waits here, and takes the fields over when the sign-in ends while the form is
   * unfinished. Whoever leaves the screen himself gives them up.
   */
  function keepDraft(...form: Parameters<typeof openDraft>) {
    const { others, takeOver, drop } = openDraft(...form)
    for (const draft of others()) takeOver(draft)
    drop()
  }

  /**
   * The teacher is about to leave: what a screen is sending of a form gets some time. Resolves with how
   * many pieces are left.
   */
  async function awaitForm(form: string) {
    const sent = recordsOf(drafts.value).filter(
      (one) => one.name === nameOf(form) && isSending(one),
    )
    const holders = sent.map(({ holder }) => holder)
    const left = computed(() =>
      recordsOf(drafts.value).filter(({ holder }) => holders.includes(holder)),
    )
    await until(left).toMatch((drafts) => !drafts.some(isSending), { timeout: PATIENCE })
    // A tab of an older version does not say.
    return sumBy(left.value, ({ unsent = 0 }) => unsent)
  }

  return { drafts, openDraft, keepDraft, awaitForm }
}

export type OpenDraft = ReturnType<ReturnType<typeof useDrafts>['openDraft']>
