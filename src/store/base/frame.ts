import { ref } from 'vue'
import type { DeviceInfo } from '@/utils/host'
import type { Persistence } from './persistence'

/** What the app frame, the HTTP clients and the route guard need of every front end's store. */
export function useFrameState({ setter }: Persistence) {
  const scaleNum = ref('1')
  const isLoading = ref(false)
  const systemLocalStore = ref(true)
  const token = ref('')
  const deviceInfo = ref<DeviceInfo>({ system: {} })
  const institutions = ref<Record<string, unknown>>({})

  const SET_SCALE_NUM = setter(scaleNum)

  return {
    scaleNum,
    isLoading,
    systemLocalStore,
    token,
    deviceInfo,
    institutions,
    SET_SCALE_NUM,
    SET_ISLOADING: setter(isLoading),
    SET_TOKEN: setter(token),
    SET_DEVICE_INFO: setter(deviceInfo),
    SET_INSTITUTIONS: setter(institutions),
    setScaleNum: SET_SCALE_NUM,
  }
}
