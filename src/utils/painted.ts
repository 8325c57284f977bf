/**
 * Making questions on the device stops the page: what is to be seen meanwhile is painted first. A
 * hidden page paints nothing, and has nothing to wait for.
 */
export async function painted(): Promise<void> {
  if (document.hidden) return
  await new Promise<void>((resolve) => {
    requestAnimationFrame(() => setTimeout(resolve))
    // It may be hidden just now.
    setTimeout(resolve, 200)
  })
}
