import { formulasOrder, formulasOrder2 } from '@/questions/formulas/drillOrders'
import type {
  FormulaGroup,
  FormulasV2Params,
  FormulaTag,
} from '@/questions/requests/formulasV2Params'
import { useAppStore } from '@/utils/host'

/** The account's teaching order, from 0. One that doesn't exist becomes the first, for good. */
function ownOrder() {
  const { userInfo, updateUserInfo } = useAppStore()
  const record = userInfo?.userInfo
  const order = Number(record?.action_order)
  if (Number.isInteger(order) && order > 0 && order <= formulasOrder.length) return order - 1
  // Without a record it is only unknown.
  if (record) {
    updateUserInfo?.({ key: 'action_order', value: '1' }).catch((error: unknown) =>
      console.error('The teaching order was not saved', error),
    )
  }
  return 0
}

/** The last groups of an order work on two rods. The question generator takes them whole. */
const OVER_TWO_RODS = 4

/** The groups of formulas in a teaching order, as the form offers them. */
function groupsOf(type: FormulasV2Params['formulaType'], order: number): FormulaGroup[] {
  const isNew = type === 'new'
  const groups = (isNew ? formulasOrder2 : formulasOrder)[order].map(
    ({ name, label, formulas }, index, { length }) => ({
      name,
      label: [...label],
      group:
        isNew && index >= length - OVER_TWO_RODS
          ? []
          : formulas.map((formula) => ({
              name: formula.name,
              name2: formula.name2,
              label: formula.label,
            })),
    }),
  )
  if (isNew) return groups
  const all = groups.map(({ name, label: [code] }) => ({ name, name2: name, label: code }))
  return [...groups, { name: '综合口诀', label: ['0100b'], group: all }]
}

/** What can be ticked of a group: its formulas, or the group itself where it has none. */
export const tagsOf = ({ name, label: [code], group }: FormulaGroup): FormulaTag[] =>
  (group.length > 0 ? group : [{ name, label: code }]).map((formula) => ({
    parentName: name,
    label: formula.label,
    parentLabel: code,
    name: formula.name,
  }))

/** Two groups may have formulas of one code. */
const isSame = (one: FormulaTag, other: FormulaTag) =>
  one.parentName === other.parentName && one.label === other.label

export const hasTags = (tags: readonly FormulaTag[], wanted: readonly FormulaTag[]) =>
  wanted.every((tag) => tags.some((one) => isSame(one, tag)))

/** Ticks what is missing of some formulas, or, where nothing is, takes all their ticks away. */
export function toggleTags(tags: readonly FormulaTag[], toggled: readonly FormulaTag[]) {
  if (hasTags(tags, toggled)) return tags.filter((tag) => !hasTags(toggled, [tag]))
  return [...tags, ...toggled.filter((tag) => !hasTags(tags, [tag]))]
}

export function toggle(settings: FormulasV2Params, toggled: readonly FormulaTag[]) {
  settings.tags = toggleTags(settings.tags, toggled)
}

/** Where formulas are chosen of one group at a time, another one begins without ticks. */
export function selectGroup(settings: FormulasV2Params, name: unknown) {
  const group = settings.formulasBaseGroup.find((one) => one.name === name)
  if (group) Object.assign(settings, { selectedGroup: group, tags: [] })
}

export function freshFormulas(): FormulasV2Params {
  const formulaType = useAppStore().formulaType ?? 'new'
  const order = ownOrder()
  const formulasBaseGroup = groupsOf(formulaType, order)
  return {
    formulaType,
    order,
    formulasBaseGroup,
    selectedGroup: formulasBaseGroup[0],
    tags: tagsOf(formulasBaseGroup[0]).slice(0, 1),
    index: 0,
    digits: 2,
    strokes: 2,
    param2: { digit1: 0, digit2: 2, digit3: 0, digit4: 0, digit5: 0, digit6: 0 },
    multiSort: 2,
    advance: false,
    contrast: false,
    sameNum: 0,
  }
}
