import type { Endpoint } from './http/endpoint';
import { accountEndpoints } from './people/account';

export const endpoints: Endpoint[] = [...accountEndpoints];
