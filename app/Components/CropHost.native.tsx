/** The pickers of phones crop by themselves. */
export const CropHost = () => null;
