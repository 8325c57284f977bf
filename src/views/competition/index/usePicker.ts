import { onMounted, ref } from 'vue'
import { useRouter } from 'vue-router'
import { getFiles } from '@/api/competition'
import type { CompetitionAccount } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { host } from '@/utils/host'

const ORGANISER_LOGO = 1
/** What this device is called while the device bridge has told no code. */
const NO_DEVICE_CODE = 'test'

/** Signs in to one of the contest accounts that were found for a person. */
export function usePicker() {
  const store = useCompetitionStore()
  const router = useRouter()
  const { refresh } = useServerAction({ kind: 'warning' })
  const logoList = ref<Record<string, string[]>>({})

  const clickHandle = ({ loginName }: CompetitionAccount) =>
    refresh(async (leaving) => {
      const password = crypto.decrypt(store.password, crypto.key)
      const deviceCode = store.deviceInfo.device_code ?? NO_DEVICE_CODE
      await store.login({ loginName, password, deviceCode }, leaving)
      // A sign-in that has expired meanwhile has led back to the sign-in screen.
      if (store.token && !leaving.aborted) await router.push('/competition/info')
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
