/**
 * The build writes this function as text into the head of the host page, where the analytics script
 * calls it by its global name. It therefore stands alone: no imports, nothing from outside of it.
 *
 * False drops the event. Addresses of single words and lists are counted as one page each.
 */
export function analyticsBeforeSend<Payload extends { url?: unknown } | null | undefined>(
  _type: string,
  payload: Payload,
): Payload | false {
  if (!payload || typeof payload.url !== "string") return payload;
  let path: string;
  try {
    path = new URL(payload.url, location.origin).pathname;
  } catch {
    return payload;
  }
  if (path === "/admin" || path.startsWith("/admin/")) return false;
  const counted = path
    .replace(/^\/dictionary\/[^/]+\/?$/, "/dictionary/:id")
    .replace(/^\/words\/[^/]+\/?$/, "/words/:id")
    .replace(/^\/vocabularies\/[^/]+\/?$/, "/vocabularies/:slug")
    .replace(/^\/testbook-run\/[^/]+\/?$/, "/testbook-run/:testbook_uid");
  return counted === path ? payload : { ...payload, url: counted };
}
