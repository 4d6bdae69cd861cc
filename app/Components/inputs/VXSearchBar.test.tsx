// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { VXSearchBar } from './VXSearchBar';

// The clock must be replaced before a bar is drawn, or its pause would run on real time and
// advancing would not end it.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const input = () => screen.getByRole<HTMLInputElement>('searchbox');
const type = (text: string) => fireEvent.change(input(), { target: { value: text } });
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

test('a burst of typing is reported once, after the pause', () => {
  const report = vi.fn();
  render(<VXSearchBar searchText={null} setSearchText={report} debounceMs={500} placeholderText="Search" />);
  expect(input().value).toBe('');
  // Each change drops the timer of the one before, and 300 ms is less than the pause of 500. After
  // the loop only "lan" is waiting, with 200 ms to go.
  for (const text of ['l', 'la', 'lan']) {
    type(text);
    wait(300);
  }
  expect(report).not.toHaveBeenCalled();
  wait(200);
  expect(report.mock.calls).toEqual([['lan']]);
  type('');
  wait(500);
  expect(report).toHaveBeenLastCalledWith('');
});

test('without a pause every change is reported at once', () => {
  const report = vi.fn();
  render(<VXSearchBar searchText="" setSearchText={report} debounceMs={0} />);
  type('a');
  type('ab');
  expect(report.mock.calls).toEqual([['a'], ['ab']]);
});

test('blanks around a text stay in the field, and are not searched for', () => {
  const report = vi.fn();
  const bar = (searchText: string) => (
    <VXSearchBar searchText={searchText} setSearchText={report} debounceMs={0} />
  );
  const { rerender } = render(bar(''));
  type(' open mic ');
  expect(report.mock.calls).toEqual([['open mic']]);
  // The bar has noted the trimmed text as its last report, so getting it back changes nothing and
  // the blanks stay.
  rerender(bar('open mic'));
  expect(input().value).toBe(' open mic ');
});

test("the screen's own change shows; the echo of a report does not undo what was typed since", () => {
  const bar = (searchText: string) => (
    <VXSearchBar searchText={searchText} setSearchText={() => {}} debounceMs={200} />
  );
  const { rerender } = render(bar(''));
  type('la');
  wait(200);
  type('lan');
  // "la" is what was last reported, so it is passed over while "lan" still waits for its pause.
  // "beach" was never reported: it replaces the text and drops the waiting timer.
  rerender(bar('la'));
  expect(input().value).toBe('lan');
  rerender(bar('beach'));
  expect(input().value).toBe('beach');
});

test('whoever is led into a filled bar replaces its text by typing', () => {
  render(<VXSearchBar searchText="The Water Tank" setSearchText={() => {}} autoFocus />);
  wait(0);
  const { selectionStart, selectionEnd } = input();
  expect([selectionStart, selectionEnd]).toEqual([0, 'The Water Tank'.length]);
});

test('an iPhone is told to select the text of a bar that has the focus from the start', () => {
  Platform.OS = 'ios';
  const setSelection = vi.fn<(start: number, end: number) => void>();
  // The bar calls this on its field through a ref. A browser's input has no such method, so the
  // test lends it one.
  Object.assign(HTMLInputElement.prototype, { setSelection });
  render(<VXSearchBar searchText="The Water Tank" setSearchText={() => {}} autoFocus />);
  // React keeps to itself what happens while it draws.
  fireEvent.focusIn(input());
  expect(setSelection).toHaveBeenCalledWith(0, 'The Water Tank'.length);
});
