export * from './types';

export { bakedConfig as config } from './baked';
