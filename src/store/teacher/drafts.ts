import { mapValues } from 'es-toolkit'
import { shallowRef, watch, type Ref } from 'vue'
import { recordsOf } from '@/utils/recordsOf'
import type { Persistence } from '../base/persistence'

type Values = Record<string, unknown>

interface SignIn {
  token: Ref<string>
  user: Ref<string>
}

/** Half-filled forms whose teachers were signed out. Each waits here until its teacher opens it again. */
export function useDrafts({ mutation }: Persistence, { token, user }: SignIn) {
  /** Named after teacher and form. */
  const drafts = shallowRef<{ name: string; values: Values }[]>([])
  const put = mutation((name: string, values?: Values) => {
    const others = recordsOf(drafts.value).filter((one) => one.name !== name)
    drafts.value = values ? [...others, { name, values }] : others
  })

  /**
   * For the setup of a form's screen: fills in what waits here, and takes the fields over when the
   * sign-in ends while the form is unfinished. Whoever leaves the screen himself gives them up.
   */
  function keepDraft(form: string, fields: Record<string, Ref>, isUnfinished: () => boolean) {
    const name = `${user.value}/${form}`
    const values = recordsOf(drafts.value).find((one) => one.name === name)?.values
    if (values) {
      for (const [field, { value }] of Object.entries(fields)) {
        fields[field].value = values[field] ?? value
      }
      put(name)
    }

    function onSignOut() {
      // A copy, just as a restart would find it: the call that was refused may still mark the form.
      const held = JSON.stringify(mapValues(fields, ({ value }): unknown => value))
      put(name, JSON.parse(held) as Values)
    }
    // At once: the page may start anew right after the sign-out.
    watch(token, (token) => !token && isUnfinished() && onSignOut(), { flush: 'sync' })
  }

  return { drafts, keepDraft }
}
