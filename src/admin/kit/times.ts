import { format, isValid } from "date-fns";

/** Local time to the minute. */
export function formatAdminDateTime(time: string | number | null | undefined): string {
  const date = new Date(time || Number.NaN);
  return isValid(date) ? format(date, "yyyy-MM-dd HH:mm") : "—";
}
