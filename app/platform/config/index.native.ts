export { bakedConfig as config } from './baked';
