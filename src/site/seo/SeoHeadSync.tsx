export function SeoHeadSync() { return null; }
