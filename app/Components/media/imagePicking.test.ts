/*
 * Runs openImagePicker with a mocked picker and upload, and with spies on the real permissions
 * object, so the code between them is the real one. Before each test everything is set to succeed:
 * permission granted, a file picked, the upload answered. A test then changes only the step that
 * it wants to go wrong.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { postPhoto } from '../../api/endpoints/people';
import { dialogs } from '../../foundation/alert';
import { imagePicker, type PickedFile, type PickOptions } from '../../platform/imagePicker';
import { permissions } from '../../platform/permissions';
import type { Requester } from '../../state/selectors/core';
import { openImagePicker } from './imagePicking';

vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('../../platform/imagePicker', () => ({ imagePicker: { pick: vi.fn() } }));
vi.mock('../../api/endpoints/people', () => ({ postPhoto: vi.fn() }));

/**
 * The cast is enough here: the code under test reads only vxPk, for its log, and hands the rest to
 * the mocked upload.
 */
const me = { vxPk: 5 } as Requester;
const file: PickedFile = { uri: 'blob:1', type: 'image/jpeg', name: 'a.jpg', width: 800, height: 400 };
const photo = { pk: 9, image_url: 'a.jpg' };
const pick = vi.mocked(imagePicker.pick);
const upload = vi.mocked(postPhoto);

beforeEach(() => {
  for (const level of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
  vi.spyOn(permissions, 'check').mockResolvedValue({ photoLibrary: 'granted' });
  vi.spyOn(permissions, 'request').mockResolvedValue({ photoLibrary: 'granted' });
  vi.spyOn(permissions, 'openSettings').mockResolvedValue();
  // The reset also drops the calls of earlier tests, which would otherwise spoil the checks that
  // something was not called.
  pick.mockReset().mockResolvedValue(file);
  upload.mockReset().mockResolvedValue(photo);
});

const result = { width: 800, height: 400, imageResponse: file };

// toEqual doesn't let an additional photo pass, so the last two rows also show that no record came
// back.
test.each<[string, Partial<PickOptions>, boolean, object]>([
  ['a photo is uploaded', {}, true, { ...result, photo }],
  ['a photo for later is not', {}, false, result],
  ['what may be a video is not', { mediaType: 'mixed' }, true, result],
])('%s', async (_, options, shouldUpload, expected) => {
  expect(await openImagePicker(options, me, shouldUpload)).toEqual(expected);
  // The default width has to survive beside the options that were changed.
  expect(pick).toHaveBeenCalledWith(expect.objectContaining({ maxWidth: 1000, ...options }));
});

test('nothing is left behind by somebody who cancels, may not, or is not signed in', async () => {
  pick.mockResolvedValue(null);
  expect(await openImagePicker({}, me)).toBeUndefined();
  // Forgets the call of the person who cancelled; the check at the end is about the other two.
  pick.mockClear();
  expect(await openImagePicker({}, null)).toBeUndefined();
  vi.mocked(permissions.check).mockResolvedValue({ photoLibrary: 'denied' });
  vi.mocked(permissions.request).mockResolvedValue({ photoLibrary: 'blocked' });
  expect(await openImagePicker({}, me)).toBeUndefined();
  // Only a request answered with blocked leads to the settings here.
  expect(permissions.openSettings).toHaveBeenCalled();
  expect(pick).not.toHaveBeenCalled();
  expect(upload).not.toHaveBeenCalled();
});

test('a refused upload says why', async () => {
  upload.mockRejectedValue(new Error('This file is too large.'));
  // The failure is told in a dialog and the promise still resolves, so callers need no catch of
  // their own.
  expect(await openImagePicker({}, me)).toBeUndefined();
  expect(dialogs.current()).toMatchObject({
    title: 'Sorry!',
    text: expect.stringContaining('too large'),
  });
});
