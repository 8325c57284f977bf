/** Runs in the page, before the app: its calls to a server run out of time by the tablet's clock. */
export function installTimeouts() {
  const { open, send } = XMLHttpRequest.prototype
  const calls = new WeakSet<XMLHttpRequest>()

  XMLHttpRequest.prototype.open = function (...args: unknown[]) {
    const { pathname } = new URL(String(args[1]), location.href)
    if (/^\/(api|school|drills)\//.test(pathname)) calls.add(this)
    open.apply(this, args as Parameters<typeof open>)
  }
  XMLHttpRequest.prototype.send = function (body) {
    const limit = this.timeout
    if (calls.has(this) && limit > 0) {
      this.timeout = 0
      const timer = setTimeout(() => {
        this.dispatchEvent(new ProgressEvent('timeout'))
        this.abort()
      }, limit)
      this.addEventListener('loadend', () => clearTimeout(timer))
    }
    send.call(this, body)
  }
}
