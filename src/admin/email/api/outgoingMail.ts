/*
 * Defines the queries and writes for mail on its way out: the outbox, delivery events and logs,
 * and the suppressed recipients. Retrying a mail and sweeping the outbox share one list of stale
 * keys, since both can change the outbox, the logs and the plans' figures at once. Suppressions
 * stand apart with a key of their own. The delivery logs have a second source for backends that do
 * not know the first.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { errorBody } from "@/api/serviceError";
import { unhurriedWrite, write } from "@/api/write";
import { call, callFor } from "./callEmail";
import {
  type EmailDeliveryLog,
  pickListField,
  readDeliveryLog,
  readOutboxEmail,
  readRenderedEmail,
} from "./readEmail";

/**
 * The status is part of the key, so each filter has its own cached list. An empty status means all
 * mails and is not sent.
 */
export const outboxQuery = (status: string) =>
  queryOptions({
    queryKey: ["adminEmailOutbox", status],
    queryFn: async () =>
      pickListField(await call("listOutbox", status ? { status } : {}), ["emails"]).map(
        readOutboxEmail,
      ),
  });

export const renderedEmailQuery = (outbox_id: string) =>
  queryOptions({
    queryKey: ["adminEmailRendering", outbox_id],
    // Each look asks anew: the mail may have been sent since.
    gcTime: 0,
    queryFn: async () => readRenderedEmail(await call("getOutbox", { outbox_id })),
  });

/**
 * These are the beginnings of longer keys: react-query matches by prefix, so ["adminEmailOutbox"]
 * covers the list of each status.
 */
const staleOutbox = () => [
  ["adminEmailOutbox"],
  ["adminEmailDeliveryEvents"],
  ["adminEmailDeliveryLogs"],
  // A plan that seems not to have been sent would be executed again.
  ["adminEmailPlans"],
  ["adminEmailPlanRuns"],
];

export const emailRetry = write(
  (outbox_id: string) => call("retryEmail", { outbox_id }),
  staleOutbox,
);

const sweepResult = maybe({ reason: "", claimed: 0, sent: 0, failed: 0, permanently_failed: 0 });
/**
 * The skipped flag stands in the type only, as the example does not name it.
 */
type OutboxSweepResult = typeof sweepResult & { skipped?: boolean };

export const outboxSweep = unhurriedWrite(
  (): Promise<OutboxSweepResult> => callFor("runOutboxSweep", {}, sweepResult),
  staleOutbox,
);

const deliveryEvent = maybe({
  id: "",
  event_type: "",
  recipient_email: "",
  occurred_at: "",
  received_at: "",
});
export type EmailDeliveryEvent = typeof deliveryEvent;

export const deliveryEventsQuery = () =>
  queryOptions({
    queryKey: ["adminEmailDeliveryEvents"],
    queryFn: async () =>
      (await callFor("listDeliveryEvents", {}, { events: [deliveryEvent] })).events ?? [],
  });

const suppression = {
  recipient_email: "",
  ...maybe({ reason: "", source_event_id: "", created_at: "" }),
};
export type EmailSuppression = typeof suppression;

export const suppressionsQuery = () =>
  queryOptions({
    queryKey: ["adminEmailSuppressions"],
    queryFn: async () =>
      (await callFor("listSuppressions", {}, { suppressions: [suppression] })).suppressions ?? [],
  });

const staleSuppressions = () => [["adminEmailSuppressions"]];

export const suppressionCreation = write(
  (recipient_email: string) => call("addSuppression", { recipient_email, note: null }),
  staleSuppressions,
);
export const suppressionRemoval = write(
  (recipient_email: string) => call("removeSuppression", { recipient_email }),
  staleSuppressions,
);

/** Older backends keep the providers' events but no logs. */
function isDeliveryLogsUnsupported(error: unknown): boolean {
  // Takes the most telling text there is: the body's message, then its error, then the thrown
  // value itself. Lower case on both sides lets "Unknown action: listDeliveryLogs" match.
  const { message, error: reason } = errorBody(error);
  const text = (message || reason || String(error)).toLowerCase();
  return ["unknown action", "not found", "listdeliverylogs"].some((part) => text.includes(part));
}

interface DeliveryLogs {
  logs: EmailDeliveryLog[];
  /**
   * True when the entries are provider events standing in for logs; the search and the status were
   * then not applied.
   */
  isFallback: boolean;
}

export const deliveryLogsQuery = (search: string, status: string) =>
  queryOptions({
    queryKey: ["adminEmailDeliveryLogs", search, status],
    staleTime: 10_000,
    // Asks for logs first and for events only if the backend does not know logs. Both replies go
    // through the same reader, so a view gets one shape from either.
    queryFn: async (): Promise<DeliveryLogs> => {
      const read = (reply: unknown) =>
        pickListField(reply, ["logs", "delivery_logs", "events", "items", "data"]).map(
          readDeliveryLog,
        );
      try {
        // An empty status spreads to nothing and is left out, while search is sent even when
        // empty.
        const fields = { limit: 200, search, ...(status && { status }) };
        return { logs: read(await call("listDeliveryLogs", fields)), isFallback: false };
      } catch (error) {
        // Other errors must go on to the caller, or an outage would pass for a backend without
        // logs.
        if (!isDeliveryLogsUnsupported(error)) throw error;
        // This call is outside the try, so its own failure reaches the caller.
        return { logs: read(await call("listDeliveryEvents", { limit: 200 })), isFallback: true };
      }
    },
  });
