import { ref } from 'vue'
import type { Persistence } from './persistence'

/** The side menu shows while both the route and the screen allow it. */
export function useSideMenu({ setter }: Persistence, wantedAtStart: boolean) {
  const rtCtlVisibleAside = ref(true)
  const visibleAside = ref(wantedAtStart)

  return {
    rtCtlVisibleAside,
    visibleAside,
    SET_RT_CTL_VISIBLE_ASIDE: setter(rtCtlVisibleAside),
    SET_VISIBLE_ASIDE: setter(visibleAside),
  }
}
