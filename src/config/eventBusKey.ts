/** Keys of the app-wide events, grouped by the front end that listens to them. */
export const eventBusKey = {
  classroom: { INCIDENT: { keyDownEvent: 'keyDownEvent' } },
  student: { INCIDENT: { resizeEvent: 'resizeEvent' } },
  teacher: { INCIDENT: {} },
  testpaper: { INCIDENT: {} },
} as const
