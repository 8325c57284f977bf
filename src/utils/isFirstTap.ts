/**
 * Whether a press is more than the second tap of a double tap. By then the list may have loaded anew,
 * with another record below the finger.
 */
export const isFirstTap = ({ detail }: MouseEvent) => detail < 2
