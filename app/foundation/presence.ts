import { AppState, Platform } from 'react-native';

/** A silent push message starts an iPhone's app without its user, who has been away for as long as anybody knows. */
export const isWithoutUser = () => Platform.OS === 'ios' && AppState.currentState === 'background';
