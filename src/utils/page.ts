/** Starts the app again from its stored state. */
export const reloadPage = () => window.location.reload()

/** Leaves the app's page for a web address. */
export const leaveFor = (address: string) => window.location.assign(address)

/** Shows a web address in the device's own browser: the device bridge knows this target. */
export const openOutside = (address: string) => window.open(address, '_system', 'noopener')
