import { useEffect, useState } from 'react';
import { useDispatch, useStore } from 'react-redux';

import { logError } from '../../foundation/log';
import { useCurrentPeep } from '../../hooks/lookups';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import { deviceStore } from '../../platform/deviceStore';
import type { Peep, Pk } from '../../state/records';
import type { ProfilePhoto } from '../../state/requestConfs';
import type { RootState } from '../../state/rootReducer';
import { setPhotos, startProfileEdit } from '../../state/slices/profileEditing';
import type { PhoneEntry } from './phone/PhoneNumberInput';

/** What a new person has entered so far. */
export interface SignUpValues {
  firstName?: string;
  lastName?: string;
  gender?: string | null;
  birthdayMs?: number | null;
  handle?: string;
  phoneEntry?: PhoneEntry;
}

export interface StepProps {
  initialState: SignUpValues;
  /** Told of every change, so that neither going back nor a restart loses what was typed. */
  onChange: (values: SignUpValues) => void;
  onSubmit: (values: SignUpValues & { phoneNumber?: string }) => void;
}

interface Draft {
  pk: Pk;
  values: SignUpValues;
  photos: ProfilePhoto[];
}

const DRAFT_KEY = 'PROFILE_CREATE_DRAFT';

async function readDraft(pk: Pk): Promise<Draft | null> {
  try {
    const draft = JSON.parse((await deviceStore.getItem(DRAFT_KEY)) ?? 'null') as Draft | null;
    return draft?.pk === pk ? draft : null;
  } catch (error) {
    logError(error);
    return null;
  }
}

const writeDraft = (draft: Draft) =>
  void deviceStore.setItem(DRAFT_KEY, JSON.stringify(draft)).catch(logError);

// One photo alone is the one that came with the sign-in, which nobody chose for this profile.
const chosenPhotos = ({ photos = [] }: Peep) => (photos.length > 1 ? photos : []);

/** What was entered so far, kept on the device until the profile is active; null while that is being read. */
export function useSignUpValues() {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const peep = useCurrentPeep();
  const photos = useTSelector(state => state.profileEditing.photos);
  const [values, setValues] = useState<SignUpValues | null>(null);
  const pk = peep?.pk;

  const begin = useEffectEvent((draft: Draft | null) => {
    if (!peep) return;
    dispatch(startProfileEdit({ peep }));
    dispatch(setPhotos({ photos: draft?.photos ?? chosenPhotos(peep) }));
    setValues(draft?.values ?? {});
  });
  // Later news of the same person must not start the profile over.
  useEffect(() => {
    if (pk) void readDraft(pk).then(draft => begin(draft));
  }, [pk]);

  useEffect(() => {
    if (pk && values) writeDraft({ pk, values, photos });
  }, [pk, values, photos]);
  // An active profile or a sign-out ends the sign-up, and neither leaves anything for the next person. Android also
  // takes the page away when its user leaves the app by "Back", or chooses larger letters.
  useEffect(
    () => () => {
      const { vxPk, active } = store.getState().user;
      if (!vxPk || active) deviceStore.removeItem(DRAFT_KEY).catch(logError);
    },
    [store],
  );

  const change = (changes: SignUpValues) => setValues(last => ({ ...last, ...changes }));
  return [values, change] as const;
}
