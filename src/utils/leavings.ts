let leavings = 0

/** Somebody waits no longer for what was asked for. */
export function noteLeaving() {
  leavings += 1
}

/** How often that has happened. */
export const countLeavings = () => leavings
