/** The device record of the bridge. */
interface BridgeDevice {
  uuid: string
  platform?: string
  [field: string]: unknown
}

interface ShareOptions {
  files: string[]
  subject?: string
  message?: string
}

declare global {
  interface Window {
    device?: BridgeDevice
    plugins?: {
      socialsharing?: {
        shareWithOptions(
          options: ShareOptions,
          onDone: (result: unknown) => void,
          onFailure: (message: string) => void,
        ): void
      }
    }
  }
}

const SCRIPTS = ['bridge/device.js', 'bridge/share.js']

let started = false

/**
 * Loads the device bridge, which the app's package brings along. It reports when it is ready; a
 * page without one runs on without device events.
 */
export function startDeviceBridge() {
  if (started) return
  started = true
  for (const address of SCRIPTS) {
    const script = document.createElement('script')
    script.src = address
    script.async = false
    document.head.append(script)
  }
}

/** Hands a file to the device's share sheet. Without a bridge nothing is shared. */
export function shareFile(file: string, texts: Omit<ShareOptions, 'files'> = {}): Promise<boolean> {
  const sharing = window.plugins?.socialsharing
  if (!sharing) return Promise.resolve(false)
  return new Promise((resolve) => {
    sharing.shareWithOptions(
      { ...texts, files: [file] },
      () => resolve(true),
      (message) => {
        console.error('The file was not shared:', message)
        resolve(false)
      },
    )
  })
}
