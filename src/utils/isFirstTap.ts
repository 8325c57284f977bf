/**
 * Whether a press is more than the second tap of a double tap. By then something else may stand below
 * the finger.
 */
export const isFirstTap = ({ detail }: MouseEvent) => detail < 2
