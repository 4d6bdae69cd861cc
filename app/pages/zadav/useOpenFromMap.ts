import { useDispatch } from 'react-redux';

import { useSheetSnap } from '../../hooks/mapSheet';
import { openUrl } from '../../state/navigationActions';

/** Opens a marker's page in the sheet, which rises even when that page is there already. */
export function useOpenFromMap() {
  const dispatch = useDispatch();
  const raiseSheet = useSheetSnap('37%', true);
  return (path: string) => {
    raiseSheet();
    dispatch(openUrl({ url: `zephora://${path}` }));
  };
}
