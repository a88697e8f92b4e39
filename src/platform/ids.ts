const randomText = () => Math.random().toString(36).slice(2, 8);

/** A random UUID. Plain-http pages have no `crypto.randomUUID`. */
export function newRequestId(): string {
  if (typeof crypto !== "undefined" && typeof crypto.randomUUID === "function") {
    return crypto.randomUUID();
  }
  const bytes = Uint8Array.from({ length: 16 }, () => Math.floor(Math.random() * 256));
  if (typeof crypto !== "undefined") crypto.getRandomValues?.(bytes);
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  return [8, 12, 16, 20, 32]
    .map((end, i, ends) => hex.slice(i === 0 ? 0 : ends[i - 1], end))
    .join("-");
}

/** Prefix, time and up to six random characters, such as "learn_1717171717171_k3x9ab". */
export function newTimedId(prefix: string): string {
  return `${prefix}${Date.now()}_${randomText()}`;
}
