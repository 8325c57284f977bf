/**
 * Making questions on the device stops the page: what is to be seen meanwhile is painted first. A
 * hidden page paints nothing, and does not wait for long.
 */
export const painted = () =>
  new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    setTimeout(resolve, 200)
  })
