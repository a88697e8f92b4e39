import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { errorStatus } from "@/api/serviceError";
import type { FetchSessionReport, ReportVariant, SessionReport } from "../api/sessionReport";

/** A live conversation is still being counted when it has just ended. */
const PROVISIONAL_REPORT_RETRY_DELAYS_MS = [1000, 2000, 4000, 8000];
/** Whoever asks first has the AI assess the whole conversation. */
const REPORT_DEADLINE_MS = 120_000;

interface Attempt {
  /** Null: there is none, which is no failure. */
  report: SessionReport | null;
  fetches: number;
  /** Until it is asked for again; undefined when it stands as it is. */
  nextInMs: number | undefined;
}

/** By which a report that is opened meanwhile knows that its ratings are still being saved. */
export const feedbackKey = (runToken: string) => ["voice-session-feedback", runToken];

const hasNoReport = (error: unknown) => [404, 409].includes(errorStatus(error) ?? 0);

export const sessionReportQuery = (
  runToken: string,
  variant: ReportVariant,
  fetchReport: FetchSessionReport,
) => {
  const queryKey = ["voice-session-report", variant, runToken] as const;
  return queryOptions({
    queryKey,
    queryFn: async ({ client }): Promise<Attempt> => {
      const fetches = client.getQueryData<Attempt>(queryKey)?.fetches ?? 0;
      try {
        const report = await withDeadline(fetchReport(runToken), REPORT_DEADLINE_MS);
        const isProvisional = variant === "rtv" && report.stats?.provisional === true;
        const nextInMs = isProvisional ? PROVISIONAL_REPORT_RETRY_DELAYS_MS[fetches] : undefined;
        return { report, fetches: fetches + 1, nextInMs };
      } catch (error) {
        if (variant === "vtt" || !hasNoReport(error)) throw error;
        return { report: null, fetches: fetches + 1, nextInMs: undefined };
      }
    },
    refetchInterval: ({ state }) => (!state.error && state.data?.nextInMs) || false,
    // The ratings in it are edited on the screen.
    staleTime: Infinity,
    gcTime: 0,
    retry: false,
    // Without the deadline of what is only read.
    behavior: undefined,
  });
};
