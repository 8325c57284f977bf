/* Stands in for the device bridge of the app's package, so that the app runs in a browser. */
;(() => {
  // A second run would replace the bridge and lose what shared and cameraFault hold.
  if (window.deviceBridge) return

  const KEY = 'sandbox-device'
  const tell = (target, name, fields) =>
    target.dispatchEvent(Object.assign(new Event(name), fields))

  // A code in the address wins and is not stored; next comes the stored one. Otherwise 8 random
  // bytes give 16 hex digits, with 7 written as 07, and are kept for later visits.
  function deviceCode() {
    const chosen = new URLSearchParams(location.search).get('device')
    if (chosen) return chosen
    const known = localStorage.getItem(KEY)
    if (known) return known
    const bytes = Array.from(crypto.getRandomValues(new Uint8Array(8)))
    const code = bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('')
    localStorage.setItem(KEY, code)
    return code
  }

  window.device = { uuid: deviceCode(), platform: 'browser', model: 'sandbox', version: '1.0.0' }

  /** What happens to a tablet, for tests and the console. */
  window.deviceBridge = {
    shared: [],
    cameraFault: '',
    keyboard: (height) =>
      height > 0
        ? tell(window, 'native.keyboardshow', { keyboardHeight: height })
        : tell(window, 'native.keyboardhide'),
    pause: () => tell(document, 'pause'),
    resume: () => tell(document, 'resume'),
    offline: () => tell(document, 'offline'),
    online: () => tell(document, 'online'),
  }

  /** A picture of the time. */
  function photograph(quality) {
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 })
    const paper = canvas.getContext('2d')
    paper.fillStyle = '#3aa35e'
    paper.fillRect(0, 0, 640, 480)
    paper.fillStyle = '#fff'
    paper.font = '64px sans-serif'
    paper.fillText(new Date().toLocaleTimeString(), 60, 260)
    // Only the base64 text after the comma is given, without the head of the data URL. A quality
    // of 50 becomes 0.5 for the canvas.
    return canvas.toDataURL('image/jpeg', quality / 100).split(',')[1]
  }

  navigator.camera = {
    getPicture(onDone, onFailure, { quality }) {
      const answer = () => {
        // Read when the answer is due, so a fault set within the 300 ms still counts.
        const { cameraFault } = window.deviceBridge
        if (cameraFault) onFailure(cameraFault)
        else onDone(photograph(quality))
      }
      setTimeout(answer, 300)
    },
  }

  // The browser reports these on the window; they are passed on to the document.
  window.addEventListener('offline', window.deviceBridge.offline)
  window.addEventListener('online', window.deviceBridge.online)
  // Listeners run during this call, so device, bridge and camera must be in place before it.
  tell(document, 'deviceready')
})()
