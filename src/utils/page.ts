/** Starts the app again from its stored state. */
export const reloadPage = () => window.location.reload()

/** Leaves the app's page for a web address. */
export const leaveFor = (address: string) => window.location.assign(address)
