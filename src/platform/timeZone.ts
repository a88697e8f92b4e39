interface WithTemporal {
  Temporal?: { Now: { timeZoneId: () => string } };
}

/** Newer browsers name it at once; the first use of `Intl` takes a phone a tenth of a second. */
export function getTimeZone(): string {
  try {
    const { Temporal } = globalThis as WithTemporal;
    const timeZone = Temporal
      ? Temporal.Now.timeZoneId()
      : Intl.DateTimeFormat().resolvedOptions().timeZone;
    return timeZone || "UTC";
  } catch {
    return "UTC";
  }
}
