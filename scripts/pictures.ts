// Draws the app's pictures from their vector sources in assets/art, in the sizes that screens ask for, and the
// photos of the sample world. "npm run pictures -- people-07" draws only what has this in its name.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';

import { collages } from './art/collages';
import { photos, type Photo } from './art/photos';
import { MARGIN } from './art/portrait';

const IMAGES = 'assets/images';
const MEDIA = 'server/seeds/media';
const THUMBNAIL = 200;
const AT_ONCE = 4;
const isWanted = ({ name }: { name: string }) => name.includes(process.argv[2] ?? '');

interface Picture {
  /** Its source's name in assets/art, when that is another than its own. */
  art?: string;
  /** In points; the height follows from the source. */
  width: number;
  /** The one shape of the source that it shows. */
  part?: string;
  /** Screens tint white pictures. */
  white?: boolean;
  /** Fills what the source leaves open. */
  ground?: string;
}

const quarter = (art: string, part: string): Picture => ({ art, part, width: 44, white: true });

const images: Record<string, Picture> = {
  logo_bl: quarter('logo', 'bl'),
  logo_br: quarter('logo', 'br'),
  logo_tl: quarter('logo', 'tl'),
  logo_tr: quarter('logo', 'tr'),
  rocket_q1: quarter('rocket', 'flame'),
  rocket_q2: quarter('rocket', 'fins'),
  rocket_q3: quarter('rocket', 'body'),
  rocket_q4: quarter('rocket', 'nose'),
  rocket_single: { art: 'rocket', width: 40, white: true },
  placeholder_space: { width: 80 },
  zephoraLogo: { art: 'logo', width: 64, ground: '#1F222A' },
  feedFill: { art: 'logo', width: 28 },
  messagesFill: { width: 24 },
  profileFill: { width: 24 },
  genericProfile: { width: 160 },
  mascot: { width: 80 },
  mascotFriend: { width: 80 },
  mascots: { width: 230 },
  mascotButton: { width: 20 },
  partyBall: { width: 60 },
  partyHat: { width: 60 },
  heyButton: { width: 70 },
  superHeyButton: { width: 70 },
  skipButton: { width: 70 },
  iconGoogle: { width: 24 },
  wordmark: { width: 113 },
  okoContacts: { width: 330 },
  forumMockup: { width: 300 },
  eventsMockup: { width: 300 },
  swipeMockup: { width: 300 },
  groupMockup: { width: 300 },
};

interface Drawing extends Pick<Picture, 'part' | 'white' | 'ground'> {
  art: string;
  pixels: number;
}

function draw({ art, part, white, ground, pixels }: Drawing) {
  const source = collages[art]?.() ?? readFileSync(`assets/art/${art}.svg`, 'utf8');
  const [, width] = /viewBox="0 0 ([\d.]+)/.exec(source) ?? [];
  const style = [
    part && `svg > :not(#${part}, style) { display: none }`,
    white && 'svg * { fill: #fff }',
  ].filter(Boolean);
  const styled = source.replace(/(<svg[^>]*>)/, `$1<style>${style.join(' ')}</style>`);
  const drawn = sharp(Buffer.from(styled), { density: (72 * pixels) / Number(width) }).resize({
    width: pixels,
  });
  return ground ? drawn.flatten({ background: ground }) : drawn;
}

const small = { palette: true, quality: 95, effort: 10, compressionLevel: 9 };

async function drawAppPictures() {
  mkdirSync(IMAGES, { recursive: true });
  for (const [name, { art = name, width, ...rest }] of Object.entries(images).filter(([name]) =>
    isWanted({ name }),
  ))
    for (const scale of [1, 2, 3])
      await draw({ art, pixels: width * scale, ...rest })
        .png(small)
        .toFile(`${IMAGES}/${name}${scale > 1 ? `@${scale}x` : ''}.png`);

  await draw({ art: 'icon', pixels: 1024 }).png(small).toFile('assets/icon.png');
  // Android shows a circle of two thirds of its width.
  await draw({ art: 'icon', part: 'friends', pixels: 780 })
    .extend({ top: 122, bottom: 122, left: 122, right: 122, background: 'transparent' })
    .png(small)
    .toFile('assets/adaptive-icon.png');
  await draw({ art: 'logo', pixels: 640 }).png(small).toFile('assets/splash.png');
  await draw({ art: 'logo', white: true, pixels: 96 }).png(small).toFile('assets/push-icon.png');
  await draw({ art: 'logo', pixels: 64 }).png(small).toFile('public/favicon.ico');
  await draw({ art: 'icon', pixels: 180 }).png(small).toFile('public/homeScreen.png');
  // Shared links without a picture of their own show this one.
  mkdirSync('public/TemporaryPhotos', { recursive: true });
  await draw({ art: 'mascots', pixels: 680, ground: '#1F222A' })
    .extend({ top: 49, bottom: 49, left: 260, right: 260, background: '#1F222A' })
    .jpeg({ quality: 82, mozjpeg: true })
    .toFile('public/TemporaryPhotos/zephoraDefaultLinkImage.jpg');
}

async function drawSamplePhoto({ name, width, height, isCutOut, keptWidth, draw: drawPhoto }: Photo) {
  const area = { left: MARGIN, top: MARGIN, width, height };
  const drawn = sharp(Buffer.from(drawPhoto()), { density: 72 }).extract(area);
  if (isCutOut) {
    await drawn.png(small).toFile(`${MEDIA}/${name}.png`);
    return;
  }
  const whole = keptWidth ? sharp(await drawn.png().toBuffer()).resize(keptWidth) : drawn;
  await whole.flatten().jpeg({ quality: 78, mozjpeg: true }).toFile(`${MEDIA}/${name}.jpg`);
  if (/^(people|visitors|festivals|cities)/.test(name)) await drawThumbnail(name);
}

/** A face alone, or the middle of a scene, for the many places that show them small. */
function drawThumbnail(name: string) {
  const side = name.startsWith('visitors') ? THUMBNAIL * 0.6 : THUMBNAIL;
  return sharp(`${MEDIA}/${name}.jpg`)
    .resize(side, side, { position: /^(people|visitors)/.test(name) ? 'top' : 'centre' })
    .jpeg({ quality: 78, mozjpeg: true })
    .toFile(`${MEDIA}/${name}-small.jpg`);
}

async function drawSamplePhotos() {
  mkdirSync(MEDIA, { recursive: true });
  const todo = photos.filter(isWanted);
  while (todo.length) await Promise.all(todo.splice(0, AT_ONCE).map(drawSamplePhoto));
  const list = photos.map(({ name, isCutOut, shows }) => `- ${name}.${isCutOut ? 'png' : 'jpg'}: ${shows}`);
  writeFileSync(
    `${MEDIA}/README.md`,
    `# Photos of the sample world\n\nAll of them are drawn by \`npm run pictures\`; nobody in them exists.\nThe video beside posts-04.jpg is a slow move over that picture.\n\n${list.join('\n')}\n`,
  );
}

/** Writing with a font file makes its letters known to the drawings as well. */
const loadFont = () =>
  sharp({ text: { text: 'Zephora', font: 'Dosis', fontfile: 'assets/fonts/Dosis-SemiBold.ttf' } }).toBuffer();

// The collages among the app's pictures show some of the photos.
void loadFont().then(drawSamplePhotos).then(drawAppPictures);
