import { expect, test, type APIRequestContext } from '@playwright/test';
import { execFile } from 'node:child_process';
import { promisify } from 'node:util';

import { LINK_ANSWER } from './phones/device';
import { bundleFor, startPhone, switchOffPhones, type Phone } from './phones/phone';

// Journeys through the very code that goes into the apps, on phones whose native side is played. A screen that has a
// phone file of its own, a native library or an upload adds a step to one of them; what the library's native module
// answers stands in phones/device.ts. To run them alone: npx playwright test --project phones

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = { linux: 'linux64-bin', darwin: 'osx-bin' };

interface Chat {
  pk: number;
  peep?: { first_name: string };
  messages: { message: string; image_url?: string }[];
}

test.afterEach(switchOffPhones);

/** Juno, on the other side of her chat with Mara. */
function asJuno(request: APIRequestContext, { cookie }: Phone) {
  const ask = async (path: string, body?: object) => {
    const data = { person: 'juno', method: body ? 'POST' : 'GET', path, body };
    return (await request.post('/control/act', { data, headers: { cookie } })).json();
  };
  const chat = async (): Promise<Chat> => {
    const { results } = await ask('/peeps/{me}/convos?limit=50');
    return results.find(({ peep }: Chat) => peep?.first_name === 'Mara');
  };
  return {
    lastMessage: async () => (await chat()).messages.at(-1),
    say: async (message: string) =>
      ask('/peeps/{me}/messages', { convo_id: (await chat()).pk, message, created_on: new Date() }),
  };
}

/** Android ended the app while its camera was open. */
async function readAboutPhoto(phone: Phone, system: string) {
  if (system !== 'android') return;
  await phone.see('Your photo is in your library');
  await phone.press('OK');
}

/** Whoever signs in on a phone for the first time is shown around. */
async function readHints(phone: Phone) {
  await phone.press(/^Local Events & Plans/);
  for (const hint of [
    'This is your Home Feed',
    'Check out local next',
    'Find events, festivals, groups, people, and more!',
  ]) {
    await phone.see(hint);
    await phone.press('got it');
  }
}

for (const system of ['android', 'ios'] as const) {
  test(`the engine of phones can read the app for ${system}`, async () => {
    const compiler = `node_modules/hermes-compiler/hermesc/${COMPILERS[process.platform]}/hermesc`;
    const quickly = ['-O0', '-w'];
    // It puts a new file in the place of the old one, even of a device.
    const out = test.info().outputPath('app.hbc');
    await promisify(execFile)(compiler, ['-emit-binary', ...quickly, '-out', out, bundleFor(system)]);
  });

  test(`an evening on ${system}`, async ({ baseURL, request }) => {
    const phone = await startPhone(system, String(baseURL), { personKey: 'mara' });
    await readAboutPhoto(phone, system);
    await phone.press('Agree');
    await phone.press('Sign in with Facebook');
    await phone.see(/^Street party on our block/);
    await readHints(phone);

    await phone.hold(/^Street party on our block/);
    await phone.press(/^Theo’s week/);
    await phone.press(/^Sames/);
    await phone.press(/^Theo/);
    await phone.see(/^Theo going to/);
    expect(phone.cards()).toEqual([]);
    // Whoever turns to another tab doesn't want to open the row on which the finger lies.
    if (system === 'ios') await phone.drag(/^Harbour Clean-Up/);
    await phone.press('Back');
    await phone.press('Custom');
    await phone.press('Open Chat');
    await phone.see('Send a message');
    // It would cover the chat's own field. Android hides it together with the story.
    if (system === 'ios') expect(phone.writtenIn).toBeNull();
    await phone.press('Back');
    await phone.press('Close');
    await phone.press('what are plans?');
    await phone.see('DRAG ME');
    await phone.see('Iris');
    await phone.press('Close');

    await phone.press(/^Chats/);
    await phone.press(/^Juno @juno/);
    await phone.type('Send a message', 'Are you coming tonight?');
    await phone.press('Send');
    await phone.see('Are you coming tonight?');
    const juno = asJuno(request, phone);
    await juno.say('Already on my way');
    await phone.see('Already on my way');
    expect(phone.spoken).toEqual(['Response sent', 'Juno: Already on my way']);
    await phone.choose('Menu', 'Already on my way');
    if (system === 'ios') {
      await phone.scrub('Copy Text');
      await phone.choose('Menu', 'Already on my way');
    }
    await phone.press('React with 👍');
    await juno.say('It is at www.example.org');
    await phone.choose('activate', 'Menu');
    await phone.press('React with 👍');

    await phone.press('More');
    await phone.press('Report');
    await phone.press('back');

    // On iPhones it ends the music of other apps, which go on after a video.
    const usesSound = () => phone.used.has('VolumeManager');
    expect(usesSound()).toBe(system === 'android');
    await phone.press('Add photo or video');
    await phone.press('From Library');
    await phone.press('Chosen video');
    const playing = () => [...phone.players].map(player => player.playing);
    await expect.poll(playing).toEqual([true]);
    await phone.glanceAway();
    await expect.poll(playing).toEqual([true]);
    // As when headphones are taken off.
    for (const player of phone.players) player.pause();
    await phone.press('Play');
    await expect.poll(playing).toEqual([true]);
    await phone.press('Close');
    await expect.poll(usesSound).toBe(true);
    await phone.press('Add photo or video');
    await phone.press('From Library');
    await phone.press('Chosen photo');
    await phone.press('Download');
    await phone.see('Successfully downloaded');
    await phone.press('Close');
    await phone.press('Send');
    await expect.poll(juno.lastMessage).toMatchObject({ image_url: expect.stringMatching(/gif$/) });
    expect(phone.textsThatGrow()).toEqual([]);

    await phone.press('Back');
    await juno.say('Look up');
    await phone.see(/^Juno.*Look up/);
    await phone.press('dismiss');
    await expect.poll(() => phone.spoken).toContain('Juno: Look up');

    await phone.press(/^Feed/);
    await phone.press('People');
    await phone.press('got it');
    const numSpoken = phone.spoken.length;
    await phone.press('Skip');
    // Whose card is the next one.
    await expect.poll(() => phone.spoken.length).toBe(numSpoken + 1);
    await phone.press('OK');
    if (system === 'ios') {
      await phone.press('Super Hey');
      await phone.scrub('Send Super Hey');
    }
    await phone.press('Friends');
    await phone.press('Sync Contacts');
    await phone.see(/^Amara Obi/);
    await phone.see(/^Alder Pizza/);
    expect(phone.beyondFingers()).toEqual([]);
    await phone.press('add friend');
    await phone.see('requested');

    await phone.press(/^Explore/);
    await phone.press('got it');
    await phone.type('Search', 'Vinyl');
    // The community was there before, in a list that gives way to this one.
    await phone.see(/^Slow Vinyl/);
    await phone.press(/^Vinyl & Coffee/);
    await phone.see('JOIN');
    // It would cover the way in.
    expect(phone.writtenIn).toBeNull();
    await phone.press('Close');

    await phone.press(/^Profile/);
    await phone.press('Settings');
    await phone.press('Log Out');
    await phone.see('Are you sure you want to log out?');
    await phone.press('Log Out');

    await phone.press('Sign in with Facebook');
    await readHints(phone);
    await phone.press('Map');
    await phone.press('Nearby');
    await phone.press('Alder Bay');
    await phone.see('Friends around Alder Bay');
    await phone.press('Events');
    const furtherPages = async () => {
      const log = await (await request.get('/control/log', { headers: { cookie: phone.cookie } })).json();
      return log.filter(({ path }: { path: string }) => path.includes('offset='));
    };
    await expect.poll(furtherPages).toContainEqual(expect.objectContaining({ status: 200 }));
    await phone.press('own');
    await phone.press('Sunrise Swim & Soup');
    await phone.type('Send a message', 'See you there');
    await phone.press('More');
    await phone.see('Edit');
    // It would cover the menu.
    expect(phone.writtenIn).toBeNull();
    await phone.press('Edit');
    await phone.press('Back');
    await phone.press('Send');
    await phone.see('See you there');
    // Over the risen sheet banners lie lower than elsewhere.
    await phone.press(/^Sunrise Swim & Soup\w/);
    await phone.seeArrive(/^Sunrise Swim & Soup\w/);
    phone.emit('url', { url: 'zephora://plans/999999' });
    await phone.seeArrive('Sorry this content was removed!');
    expect(phone.canPress('Sorry this content was removed!')).toBe(true);
    await phone.press(/^Profile/);
    await phone.press('Edit Profile');
    await phone.press('Add a photo');
    // Apps learn on iPhones who somebody is, and see no albums.
    if (system === 'ios') await phone.press('From Library');
    else {
      await phone.press('From Facebook');
      await phone.press(/^Summer/);
      await phone.press('Photo 1');
    }
    await phone.see(/^Photo 4 of 4/);
    await phone.type('Bio', 'I dance.\n'.repeat(20));
    await phone.press('SAVE');
    await phone.press('Share your profile');
    await phone.see('Your QR code');
    if (system === 'ios') {
      phone.emit('okoGameFinished', { score: 37 });
      await phone.see('You scored 37');
      await phone.see('Olive');
    }

    phone.emit('url', { url: 'zephora://forum_threads/47' });
    await phone.press('Video');
    await phone.see('Download');
    await phone.press('Close');
    // It opens over the tabs there.
    phone.emit('url', { url: 'zephora://bubbles/6' });
    await phone.press('got it');
    await phone.press('Create');
    await phone.press('Close');
    await phone.press('Back');
    await phone.press('Back');

    phone.emit('url', { url: 'zephora://convos/470/applications' });
    await phone.press('accept');
    await phone.see('ACCEPTED');
    await phone.press('Back');

    phone.emit('url', { url: 'zephora://plans/create' });
    await phone.type('Name', 'Rooftop picnic');
    await phone.press(/^Ends /);
    if (system === 'android') await phone.see(/^Ends .* 2040/);
    else {
      // It would cover the buttons below the wheels.
      expect(phone.writtenIn).toBeNull();
      await phone.press('Confirm');
    }
    await phone.press('Back');

    phone.emit('url', { url: 'zephora://spaces/1' });
    await phone.press('Sound');
    await phone.press('Loudest');
    await phone.press('New circle');
    await phone.press('continue');
    if (system === 'ios') {
      await phone.press('Switch camera');
      await phone.press('Remove Otis');
      await phone.press('Remove');
    }
    await phone.press('Leave');
    await phone.see('Edit Profile');
  });

  test(`a new person signs up on ${system}`, async ({ baseURL }) => {
    const newPerson = { given_name: 'Ada', family_name: 'Moss', email: 'ada@zephora.example' };
    const phone = await startPhone(system, String(baseURL), { newPerson });
    phone.emit(LINK_ANSWER, { params: { $deeplink_path: 'peeps/handle/juno' } });
    await readAboutPhoto(phone, system);
    await phone.press('Agree');
    await phone.press('Sign in with Facebook');
    await phone.type('First Name', 'Ada');
    await phone.press('continue');
    await phone.press('Non-binary');
    await phone.press('continue');
    if (system === 'android') await phone.press('Select Birthday');
    else phone.fire(await phone.see('Birthday'), 'topChange', { timestamp: Date.UTC(1998, 2, 4, 12) });
    await phone.press('continue');
    await phone.press('From Library');
    await phone.see('Photo 1 of 1, your cover');
    // The link service answers anew when one returns to the app.
    phone.emit(LINK_ANSWER, { params: {} });
    await phone.press('continue');
    await phone.type('Handle', 'ada.m');
    await phone.press('continue');
    await phone.type('Phone Number', '2125550166');
    await phone.press('Send code');
    if (system === 'ios') {
      await phone.type('Confirmation code', '000000');
      await phone.see('Verification code is invalid');
      // It would cover the buttons of a tall alert.
      expect(phone.writtenIn).toBeNull();
      await phone.press('OK');
      await phone.type('Confirmation code', '123456');
    }
    // Who was invited by a link comes to the friend who sent it.
    await phone.see('Say Hey!');
    await phone.press('got it');
    await phone.press('Back');
    await phone.see('Welcome to Zephora!');
  });
}
