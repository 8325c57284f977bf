const ON_DARK = ['teacher', 'student']
const ON_LIGHT = ['classroomIndex', 'testpaperIndex']

/** "auto" takes the page's own text colour, "default" is white for dark pages. */
export function styleTypes(routeNames: readonly unknown[]): 'auto' | 'default' {
  const routerPage = routeNames.find((name) => [...ON_DARK, ...ON_LIGHT].includes(String(name)))
  return ON_LIGHT.includes(String(routerPage)) ? 'auto' : 'default'
}
