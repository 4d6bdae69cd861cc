/*
 * Loads the bundled pictures through require and exports them as image sources. A flag of the
 * environment picks which of two sets of four pieces becomes logoSources, once, when the module
 * loads. The mascot's picture also heads the party guests, so both exports share one source.
 */
import type { ImageSourcePropType } from 'react-native';

import getEnvironment from './environment';

/**
 * A tuple rather than an array, so a set of three or five pieces doesn't compile.
 */
type Quarters = [ImageSourcePropType, ImageSourcePropType, ImageSourcePropType, ImageSourcePropType];

const logo: Quarters = [
  require('../../assets/images/logo_bl.png'),
  require('../../assets/images/logo_br.png'),
  require('../../assets/images/logo_tl.png'),
  require('../../assets/images/logo_tr.png'),
];
const rocket: Quarters = [
  require('../../assets/images/rocket_q1.png'),
  require('../../assets/images/rocket_q2.png'),
  require('../../assets/images/rocket_q3.png'),
  require('../../assets/images/rocket_q4.png'),
];

/** Four pieces that make the logo when laid over one another. */
export const logoSources = getEnvironment.justSpaces ? rocket : logo;
export const zephoraOko1: ImageSourcePropType = require('../../assets/images/mascot.png');
export const partyGuests: ImageSourcePropType[] = [
  zephoraOko1,
  require('../../assets/images/mascotFriend.png'),
  require('../../assets/images/partyBall.png'),
  require('../../assets/images/partyHat.png'),
];
export const placeholderSpaceImg: ImageSourcePropType = require('../../assets/images/placeholder_space.png');
export const rocketSingle: ImageSourcePropType = require('../../assets/images/rocket_single.png');
/** The mascot with his friend. */
export const zephoraMascots: ImageSourcePropType = require('../../assets/images/mascots.png');
