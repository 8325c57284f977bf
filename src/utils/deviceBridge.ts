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

interface CameraOptions {
  /** Percent. */
  quality: number
  destinationType: number
  encodingType: number
}

declare global {
  interface Navigator {
    camera?: {
      getPicture(
        onDone: (picture: string) => void,
        onFailure: (message: string) => void,
        options: CameraOptions,
      ): void
    }
  }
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

const AS_BASE64 = 0
const JPEG = 0

/** Takes a picture with the device's camera: the Base64 text of a JPEG file. */
export function takePicture(): Promise<string> {
  return new Promise((resolve, reject) => {
    if (!navigator.camera) throw new Error('The device bridge offers no camera')
    navigator.camera.getPicture(resolve, (message) => reject(new Error(message)), {
      quality: 50,
      destinationType: AS_BASE64,
      encodingType: JPEG,
    })
  })
}
