/*
 * Leads the route to the right editor. Without a gatheringPk it opens an empty gathering form;
 * with one it fetches the record and, once there is one, lets is_crew decide between the crew's
 * and the gathering's form.
 */
import { fetchSingleConvo } from '../../api/endpoints/chat';
import { Navbar } from '../../Components/frame/Navbar';
import { RecordPage } from '../../Components/frame/RecordPage';
import { Outlines } from '../../Components/lists/Outlines';
import { useSelectGathering } from '../../hooks/lookups';
import { useBubble } from '../../hooks/useBubble';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import type { ScreenProps } from '../../navigation/screenProps';
import type { Pk } from '../../state/records';
import { CrewEditPage } from './CrewEditPage';
import { GatheringEditPage } from './GatheringEditPage';

interface EditorProps {
  gatheringPk: Pk;
  bubbleId?: Pk | null;
}

function Editor({ gatheringPk, bubbleId }: EditorProps) {
  const gathering = useSelectGathering(gatheringPk);
  const fetch = useRecordFetch(fetchSingleConvo, { convoPk: gatheringPk });
  // This bar stands only until the record is there; from then on the title is the editor's affair.
  // The community in that title is the first one of the record, while bubbleId still comes from
  // the route.
  return (
    <RecordPage
      record={gathering}
      fetch={fetch}
      navbar={gathering ? null : <Navbar title="Gathering" />}
      outlines={<Outlines of="fields" />}
    >
      {found =>
        found.is_crew ? (
          <CrewEditPage crew={found} />
        ) : (
          <GatheringEditPage
            gathering={found}
            bubbleId={bubbleId}
            bubbleName={found.huddle_bubbles?.[0]?.bubble.display_name}
          />
        )
      }
    </RecordPage>
  );
}

/** Makes a gathering, or changes a gathering or crew; its chat opens afterwards. */
export default function GatheringEditPageContainer({ route }: ScreenProps<'gatheringEdit'>) {
  const { gatheringPk, bubbleId } = route.params;
  // A hook, so it runs even when a gathering is edited, though only the form for a new one uses
  // the name.
  const { bubble } = useBubble(bubbleId);
  return gatheringPk ? (
    <Editor gatheringPk={gatheringPk} bubbleId={bubbleId} />
  ) : (
    <GatheringEditPage bubbleId={bubbleId} bubbleName={bubble?.display_name} />
  );
}
