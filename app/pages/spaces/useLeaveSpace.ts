import { Platform } from 'react-native';

import { confirm } from '../../foundation/alert';

export const askToLeave = (leavesApp: boolean) =>
  confirm({
    title: Platform.OS === 'android' ? '😔' : '🥺',
    text: leavesApp ? 'Are you sure you want to log out?' : 'Are you sure you want to leave this Space?',
    confirm: 'Leave',
  });
