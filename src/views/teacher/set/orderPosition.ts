import { formulasOrder } from '@/questions/formulas/drillOrders'

/*
 * The list of teaching orders names each order twice: the first run stands for the old family, the
 * second for the new one. Only the position, counted from 1, tells them apart.
 */
const RUN = formulasOrder.length

interface TeachingOrder {
  formulaType: 'old' | 'new'
  /** Counted from 1. It may come as text. */
  action_order?: unknown
}

/** 0 for a user who has no order yet. */
export function positionOf({ formulaType, action_order }: TeachingOrder): number {
  const order = Number(action_order) || 0
  return order && formulaType === 'new' ? RUN + order : order
}

export const orderAt = (position: number) =>
  ({
    formulaType: position > RUN ? 'new' : 'old',
    action_order: ((position - 1) % RUN) + 1,
  }) satisfies TeachingOrder
