import { useWindowDimensions } from 'react-native';

const NARROW = 360;

/** Whether this is a small phone, on which long names need another line. */
export const useIsNarrow = () => useWindowDimensions().width <= NARROW;
