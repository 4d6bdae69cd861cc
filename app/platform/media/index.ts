/*
 * Does both jobs with what a browser has: a file is fetched whole and saved by a click on a
 * download link, and a thumbnail is a frame drawn to a canvas.
 */
import type { Media } from './types';

export * from './types';

const SEEK_SECONDS = 0.1;

export const media: Media = {
  async saveToLibrary(url, name) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`The file answered with status ${response.status}.`);
    const link = document.createElement('a');
    link.href = URL.createObjectURL(await response.blob());
    link.download = name;
    link.click();
    // The click only starts the download, so the address has to outlive it for a while.
    setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
  },
  videoThumbnail: uri =>
    new Promise((resolve, reject) => {
      const video = document.createElement('video');
      video.muted = true;
      video.crossOrigin = 'anonymous';
      video.preload = 'auto';
      video.onerror = () => reject(new Error('The video can’t be read.'));
      // The seek stays inside a very short clip: one of 0.1 seconds is drawn at 0.05, one of ten
      // seconds at 0.1.
      video.onloadeddata = () => (video.currentTime = Math.min(SEEK_SECONDS, video.duration / 2));
      video.onseeked = () => {
        const canvas = document.createElement('canvas');
        canvas.width = video.videoWidth;
        canvas.height = video.videoHeight;
        canvas.getContext('2d')?.drawImage(video, 0, 0);
        resolve(canvas.toDataURL('image/jpeg', 0.8));
        video.removeAttribute('src');
        video.load();
      };
      video.src = uri;
      // An iPhone's browser loads no picture of a video that isn't to be played.
      video.playsInline = true;
      video.play().catch(() => {});
    }),
};
