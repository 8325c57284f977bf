/*
 * Holds four settings as refs with their first values, and makes a setter for each through the
 * persistence it is given. Each setter is returned under two names for one function, so both kinds
 * of caller change the same ref.
 */
import { ref } from 'vue'
import type { Persistence } from './persistence'

/** Settings of the demonstration abacus. */
export function useAbacusSettings({ setter }: Persistence) {
  const abacusFinger = ref('1')
  const abacusStyle = ref('blue')
  const abacusSpeed = ref('middle')
  const abacusMulti = ref('frontMulti')

  const SET_ABACUS_FINGER = setter(abacusFinger)
  const SET_ABACUS_STYLE = setter(abacusStyle)
  const SET_ABACUS_SPEED = setter(abacusSpeed)
  const SET_ABACUS_MULTI = setter(abacusMulti)

  return {
    abacusFinger,
    abacusStyle,
    abacusSpeed,
    abacusMulti,
    SET_ABACUS_FINGER,
    SET_ABACUS_STYLE,
    SET_ABACUS_SPEED,
    SET_ABACUS_MULTI,
    setAbacusFinger: SET_ABACUS_FINGER,
    setAbacusStyle: SET_ABACUS_STYLE,
    setAbacusSpeed: SET_ABACUS_SPEED,
    setAbacusMulti: SET_ABACUS_MULTI,
  }
}
