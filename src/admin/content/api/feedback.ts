/*
 * Reads the latest feedback reports, newest first and at most a hundred, and sets the status of
 * one. Reads and writes share the key root "wordFeedback".
 */
import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { maybe } from "@/api/readLike";
import { write } from "@/api/write";

const report = {
  id: "",
  status: "",
  ...maybe({
    word_id: "",
    word_text: "",
    /** Only for reports that are not about a word. */
    target_type: "",
    target_ref: "",
    target_label: "",
    module: "",
    description: "",
    user_email: "",
    created_date: "",
  }),
};
export type FeedbackRecord = typeof report;

const client = entityClient<FeedbackRecord>("WordFeedback", report);
const LIMIT = 100;

/** "all", or one status. */
export const wordFeedbackQuery = (status: string) =>
  queryOptions({
    queryKey: ["wordFeedback", status],
    // "all" is no stored status, so it must not be sent as a filter.
    queryFn: () =>
      status === "all"
        ? client.list("-created_date", LIMIT)
        : client.filter({ status }, "-created_date", LIMIT),
  });

/**
 * The bare root covers the queries of every status, since a changed report moves from one to
 * another.
 */
export const feedbackStatusWrite = write(
  ({ id, status }: { id: string; status: "resolved" | "ignored" }) => client.update(id, { status }),
  () => [["wordFeedback"]],
);
