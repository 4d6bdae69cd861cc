import { configEndpoints } from './appConfig';
import { bubbleEndpoints } from './bubbles/bubbles';
import { lineupEndpoints } from './bubbles/lineup';
import { huddleEndpoints } from './chats/huddles';
import { chatListEndpoints } from './chats/lists';
import { messageEndpoints } from './chats/messages';
import { exploreEndpoints } from './feeds/explore';
import { homeEndpoints } from './feeds/home';
import { hubEndpoints } from './feeds/hub';
import { albumEndpoints } from './forum/albums';
import { commentEndpoints } from './forum/comments';
import { threadEndpoints } from './forum/threads';
import { crewEndpoints } from './gatherings/crews';
import { gatheringEndpoints } from './gatherings/gatherings';
import { gatheringRequestEndpoints } from './gatherings/requests';
import type { Endpoint } from './http/endpoint';
import { noticeEndpoints } from './notices/list';
import { accountEndpoints } from './people/account';
import { activityEndpoints } from './people/activity';
import { contactEndpoints } from './people/contacts';
import { friendEndpoints } from './people/friends';
import { matchingEndpoints } from './people/matching';
import { pulseEndpoints } from './people/pulses';
import { calendarEndpoints } from './plans/calendar';
import { placeEndpoints } from './plans/places';
import { planEndpoints } from './plans/plans';
import { storyEndpoints } from './plans/stories';
import { spaceEndpoints } from './spaces/spaces';

/** Everything that the app can ask the server for. */
export const endpoints: readonly Endpoint[] = [
  ...configEndpoints,
  ...accountEndpoints,
  ...activityEndpoints,
  ...friendEndpoints,
  ...contactEndpoints,
  ...matchingEndpoints,
  ...chatListEndpoints,
  ...messageEndpoints,
  ...huddleEndpoints,
  ...noticeEndpoints,
  ...bubbleEndpoints,
  ...lineupEndpoints,
  ...threadEndpoints,
  ...commentEndpoints,
  ...albumEndpoints,
  ...planEndpoints,
  ...storyEndpoints,
  ...calendarEndpoints,
  ...placeEndpoints,
  ...pulseEndpoints,
  ...gatheringEndpoints,
  ...gatheringRequestEndpoints,
  ...crewEndpoints,
  ...homeEndpoints,
  ...hubEndpoints,
  ...exploreEndpoints,
  ...spaceEndpoints,
];
