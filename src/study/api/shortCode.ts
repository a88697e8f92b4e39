/** "s" and eight characters that cannot be mistaken for one another, as they stand in shared links. */
const SHORT_CODE_PATH_PATTERN = /^s[0-9a-hjkmnp-tv-z]{8}\/*$/i;

export function isShortCodePath(segment: string | undefined): boolean {
  return SHORT_CODE_PATH_PATTERN.test(segment ?? "");
}

/** The share code of a link's only path segment, or null when the segment is none. */
export function parseShortCodePath(segment: string | undefined): string | null {
  return segment && isShortCodePath(segment)
    ? segment.slice(1).replace(/\/+$/, "").toLowerCase()
    : null;
}
