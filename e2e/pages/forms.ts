/*
 * Shows the settings form of one drill by itself, in the width and colours for a teacher or a
 * student. The query gives the drill and the role, parted by `&`. The opened drill is also
 * `window.drill`, where a test can look at what the form has set.
 */
import '@fontsource-variable/noto-sans-sc'
import { createApp, h } from 'vue'
import type { Drill, Role } from '@/drills/drill'
import DrillSettings from '@/drills/DrillSettings.vue'
import { formulasV2 } from '@/drills/formulasV2'
import { kszy } from '@/drills/kszy'
import { openDrill } from '@/drills/openDrill'
import { plminusV2 } from '@/drills/plminusV2'
import '@/style/index.css'
import { hostWith } from '@/testing/hostWith'
import { pageScale } from '@/utils/pageScale'

/* The form of one drill, named by the address: forms.html?plminusV2&student */

document.body.style.setProperty('--base-val', String(pageScale(innerWidth, innerHeight)))
// Looks only at the end of the query: `?kszy&teacher&old` gives the old type, and the split below
// leaves that third part unused.
hostWith({ formulaType: location.search.endsWith('old') ? 'old' : 'new' })

const drills: Record<string, Drill> = { plminusV2, formulasV2, kszy }
const [name, role] = location.search.slice(1).split('&')
const drill = openDrill(drills[name], role as Role)

const width = role === 'teacher' ? 1100 : 1602
const style = `width: calc(${width} * var(--u)); color: ${role === 'teacher' ? 'var(--ink)' : '#fff'}`
document.body.style.background = role === 'student' ? 'var(--slate)' : '#fff'
createApp({ render: () => h('main', { style }, [h(DrillSettings, { drill })]) }).mount('#app')

Object.assign(window, { drill })
