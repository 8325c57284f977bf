/* Stands in for the share sheet: it keeps what was shared in `deviceBridge.shared`. */
window.plugins = {
  ...window.plugins,
  socialsharing: {
    shareWithOptions(options, onDone) {
      window.deviceBridge.shared.push(options)
      onDone({ completed: true, app: 'sandbox' })
    },
  },
}
