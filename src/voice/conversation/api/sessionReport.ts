import { maybe, readLike } from "@/api/readLike";
import { RequestError } from "@/api/request";

/** Talked about turn by turn, or live. */
export type ReportVariant = "vtt" | "rtv";

const sideStats = maybe({
  utterance_count: 0,
  word_count: 0,
  distinct_word_count: 0,
  sentence_count: 0,
  words_per_minute: 0,
  speaking_seconds: 0,
  speaking_seconds_estimated: false,
  /** The side's words by how common they are. */
  frequency_buckets: maybe({
    veryHigh: 0,
    high: 0,
    mediumHigh: 0,
    medium: 0,
    low: 0,
    unranked: 0,
  }),
});

const scores = maybe({
  fluency: 0,
  vocabulary: 0,
  accuracy: 0,
  engagement: 0,
  pronunciation: 0,
  intonation: 0,
});

const ratings = maybe({ teaching: 0, fun: 0, intelligence: 0, authenticity: 0, support: 0 });

const sessionReport = maybe({
  stats: maybe({
    duration_seconds: 0,
    turn_count: 0,
    /** More of the conversation is still to be counted. */
    provisional: false,
    learner: sideStats,
    tutor: sideStats,
    /** What a listener made of the learner's voice: "harvested" whole, or "partial". */
    audio_impression: maybe({ status: "", text: "", scores }),
  }),
  evaluation: maybe({
    scores,
    corrections_count: 0,
    comment_en: "",
    comment_zh: "",
    suggestions_en: [""],
    suggestions_zh: [""],
  }),
  /** "generated", "unconfigured", or anything else for a failure. */
  eval_status: "",
  persona_ratings: ratings,
  feedback_comment: "",
});

export type SessionReport = typeof sessionReport;
export type SessionScores = typeof scores;
/** From -5 to 5; what is missing has not been rated. */
export type PersonaRatings = typeof ratings;

export type FetchSessionReport = (runToken: string) => Promise<SessionReport>;

export type SubmitSessionFeedback = (
  runToken: string,
  ratings?: PersonaRatings,
  comment?: string | null,
) => Promise<unknown>;

/** A missing report may come as null, too: shown as one, it would be all zeros. */
export function readSessionReport(reply: unknown): SessionReport {
  const report = readLike(reply, sessionReport) as SessionReport | null | undefined;
  if (!report) throw new RequestError("There is no report", 404, reply);
  return report;
}
