export * from './bubbles';
export * from './chat';
export * from './forum';
export * from './friends';
export * from './gatherings';
export * from './people';
export * from './plans';
export * from './spaces';
