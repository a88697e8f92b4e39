/**
 * For what is saved as a whole: the part that a colleague has changed while the page stood in the
 * background must not be taken back with the rest.
 */
export const SAVED_WHOLE = { staleTime: 0, refetchOnWindowFocus: true };
