// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';

import { deviceInfo } from '../../platform/deviceInfo';
import { OkoTextInput } from './OkoTextInput';

afterEach(() => void (Platform.OS = 'web'));

test.each([
  ['samsung', '13', 'none'],
  ['samsung', '14', null],
])('the enter key of %s on Android %s begins a line in a long text', async (maker, version, enterKey) => {
  // The field's module chose its plain style when it was imported, so that stays as it was; only
  // what reads the platform while drawing sees Android.
  Platform.OS = 'android';
  vi.spyOn(deviceInfo, 'systemVersion').mockReturnValue(version);
  vi.spyOn(deviceInfo, 'manufacturer').mockResolvedValue(maker);
  render(<OkoTextInput multiline aria-label="Post" />);
  render(<OkoTextInput aria-label="Search" />);
  // The maker comes from a promise; this empty turn lets it resolve, and what it changes be drawn,
  // before the attributes are read.
  await act(async () => {});
  expect(screen.getByLabelText('Post').getAttribute('enterkeyhint')).toBe(enterKey);
  expect(screen.getByLabelText('Search').getAttribute('enterkeyhint')).toBeNull();
});
