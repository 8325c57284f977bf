import { onMounted, ref, shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import { getFiles } from '@/api/competition'
import type { CompetitionAccount, Id } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { host } from '@/utils/host'
import { ServerFailure } from '@/utils/serverFailure'

const ORGANISER_LOGO = 1
/** What this device is called while the device bridge has told no code. */
const NO_DEVICE_CODE = 'test'

/** A sign-in from its tap on. The server may let the player in and then fail to send the rest. */
interface Attempt {
  id: Id
  areaId: Id
}

/** Signs in to one of the contest accounts that were found for a person. */
export function usePicker() {
  const store = useCompetitionStore()
  const router = useRouter()
  const { refresh } = useServerAction({ kind: 'warning' })
  const logoList = ref<Record<string, string[]>>({})
  const attempt = shallowRef<Attempt>()

  async function signIn({ id, loginName }: CompetitionAccount, left: AbortSignal) {
    const current: Attempt = { id, areaId: '' }
    attempt.value = current
    if (store.token) await store.logout()

    const password = crypto.decrypt(store.password, crypto.key)
    const deviceCode = store.deviceInfo.device_code ?? NO_DEVICE_CODE
    await store.login({ loginName, password, deviceCode }, ({ others }) => {
      current.areaId = others.areaId ?? ''
      if (!left.aborted) return
      // The device's back key has led to the sign-in form: the next one stands there.
      void store.logout()
      throw new ServerFailure('', { told: true })
    })
    await store.getAreaConfig(current.areaId)
  }

  /** Asks once more for what has not come; the player goes on whatever the outcome. */
  async function completeSignIn({ areaId }: Attempt) {
    const hasPlayer = store.userInfo.id !== undefined
    const missing = [store.getAreaConfig(areaId), hasPlayer || store.getUserInfo()]
    for (const outcome of await Promise.allSettled(missing)) {
      if (outcome.status === 'rejected') {
        console.error('The sign-in is not complete:', String(outcome.reason))
      }
    }
  }

  const clickHandle = (account: CompetitionAccount) =>
    refresh(async (left) => {
      const last = attempt.value
      if (store.token && last?.id === account.id) await completeSignIn(last)
      else if (last || !store.token) await signIn(account, left)
      // A sign-in that has expired meanwhile has led back to the sign-in screen.
      if (store.token && !left.aborted) await router.push('/competition/info')
    })

  /** For somebody who is not this person, or whose accounts are all refused. */
  function backHandle() {
    void store.logout()
    host().showLogin()
  }

  /** Address of the organiser's logo, once it is known. */
  function logoOf({ committeeId }: CompetitionAccount) {
    const uri = logoList.value[committeeId]?.[0]
    return uri && store.domain + uri
  }

  onMounted(async () => {
    const accounts = store.competitionList
    if (accounts.length === 1) void clickHandle(accounts[0])
    logoList.value = await getFiles(
      accounts.map(({ committeeId }) => ({ id: committeeId, objectType: ORGANISER_LOGO })),
    )
  })

  return { clickHandle, backHandle, logoOf }
}
