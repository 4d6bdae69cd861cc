/** Browsers scroll along with what one writes. */
export const useFieldInSight = (): object | undefined => undefined;
