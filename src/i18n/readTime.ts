/** As the backend sends it: an ISO text or milliseconds, which clients may have read as a text. */
export const readTime = (time: string | number | null | undefined): Date =>
  new Date(/^\d{11,}$/.test(String(time)) ? Number(time) : time || Number.NaN);
