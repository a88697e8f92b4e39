const ALLOWED_ADDRESS = /^(https?:|mailto:|#|\?|\/(?![/\\])|\.{1,2}\/)/i;

/** The address when it leads to the web, to a mail program or inside the site, else "". */
export function safeLink(address: string): string {
  const trimmed = address.trim();
  return ALLOWED_ADDRESS.test(trimmed) ? trimmed : "";
}
