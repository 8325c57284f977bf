import { given, shownFields } from '@/components/form/values'
import { chosenKind, recordOf, type OpenDrill } from '@/drills/openDrill'

/** Sets the field of a drill's form that has a label, or edits the value on a path. */
export function setField(drill: OpenDrill, name: string, value?: unknown) {
  const kind = chosenKind(drill)
  const record = recordOf(kind, drill.settings)
  const field = shownFields(kind.rows, record, drill).find(
    (one) =>
      given(one.label, record, drill) === name ||
      ('at' in one && given(one.at as string, record, drill) === name),
  )
  if (!field) throw new Error(`There is no field ${name}`)
  drill.change(field, value)
}
