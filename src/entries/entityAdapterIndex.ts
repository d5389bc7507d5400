export { createEntityAdapter } from '@/store/core/entityAdapter';
export { currentOrganizationId$, currentSpaceId$ } from '@/store/core/operators';
