/*
 * Builds the app's settings once, when first imported, from the platform config. It then stops if
 * the API address is missing, and otherwise logs the settings and silences some known warnings.
 */
import { Dimensions, LogBox, Platform } from 'react-native';

import { config } from '../platform/config';
import { log, pp } from './log';
import { intStrToBool } from './wording';

export { config };

/**
 * The freeze makes later assignments fail, so all importers keep seeing the same values.
 */
const getEnvironment = Object.freeze({
  /** The spaces-only flavour is built. */
  justSpaces: intStrToBool(config.VX_IS_SPACES),
  ZEPHORA_API_URL: config.ZEPHORA_API_URL ?? '',
  ZEPHORA_WEB_URL: config.ZEPHORA_WEB_URL,
  BRANCH_HOST: config.VXBranchAppDomain,
  webClientId:
    Platform.OS === 'ios' ? config.VX_IOS_GOOGLE_WEB_CLIENT_ID : config.VX_ANDROID_GOOGLE_WEB_CLIENT_ID,
  SAFE_TICKET_BUYING_GUIDE_PK: config.SAFE_TICKET_BUYING_GUIDE_PK,
});

// Throwing here fails the import itself, so no importer runs with an unusable address.
if (!getEnvironment.ZEPHORA_API_URL) throw new Error('No ZEPHORA_API_URL specified in config');

const engine = 'HermesInternal' in globalThis ? 'Hermes' : 'JavaScript';
const { width, height } = Dimensions.get('window');
log(`${engine} ON ${pp(getEnvironment)}WINDOW_WIDTH=${width} WINDOW_HEIGHT=${height}`);

// Screens take callbacks as parameters and share names across stacks on purpose.
LogBox?.ignoreLogs?.([
  'Non-serializable values were found in the navigation state',
  'Found screens with the same name nested inside one another',
  'EventEmitter.removeListener',
  'fireEvent failed',
]);

export default getEnvironment;
