/** Paths whose pages are still being built; each shows the same notice until its page takes over. */
export const COMING_ADMIN_PATHS: readonly string[] = [];
