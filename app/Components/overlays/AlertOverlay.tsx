/** Shows an alert's card over everything. */
export { CardOverlay as AlertOverlay } from './CardOverlay';
