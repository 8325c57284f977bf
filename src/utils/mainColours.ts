/** Sets the page's two main text colours. In an enlarged main container both are white. */
export function setMainColours(isMainZoom = false) {
  const { style } = document.body
  style.setProperty('--base-main-color', isMainZoom ? '#FFFFFF' : '#5A2420')
  style.setProperty('--base-main1-color', isMainZoom ? '#FFFFFF' : '#5A2320')
}
