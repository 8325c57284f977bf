import { computed, ref } from 'vue'
import { crypto } from '@/utils/crypto'
import type { DeviceInfo } from '@/utils/host'
import { useBusyState } from './busy'
import type { Persistence } from './persistence'

/** What the app frame, the HTTP clients and the route guard need of every front end's store. */
export function useFrameState({ setter }: Persistence) {
  const scaleNum = ref('1')
  const systemLocalStore = ref(true)
  const token = ref('')
  let sealed = ''
  /** The token as it rests on the device. An older version stored it in the clear. */
  const sealedToken = computed({
    get() {
      const { value } = token
      if (crypto.decrypt(sealed, crypto.key) !== value) {
        sealed = value && crypto.encrypt(value, crypto.key)
      }
      return sealed
    },
    set(text) {
      sealed = text
      token.value = crypto.decrypt(text, crypto.key) || text
    },
  })
  const deviceInfo = ref<DeviceInfo>({ system: {} })
  const institutions = ref<Record<string, unknown>>({})

  const SET_SCALE_NUM = setter(scaleNum)

  return {
    scaleNum,
    ...useBusyState(),
    systemLocalStore,
    token,
    sealedToken,
    deviceInfo,
    institutions,
    SET_SCALE_NUM,
    SET_TOKEN: setter(token),
    SET_DEVICE_INFO: setter(deviceInfo),
    SET_INSTITUTIONS: setter(institutions),
    setScaleNum: SET_SCALE_NUM,
  }
}

export type FrameState = ReturnType<typeof useFrameState>
