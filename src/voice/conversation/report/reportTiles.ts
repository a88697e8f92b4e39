/*
 * Turns the counts of a report into the tiles of the card. The variant picks a list of keys, and
 * each key finds both its label and its content. Figures that are missing become 0 or "0:00", so
 * the number of tiles depends on the variant alone.
 */
import type { Translate } from "@/i18n/I18nProvider";
import type { ReportVariant, SessionReport } from "../api/sessionReport";
import { formatSessionDuration } from "./formatSessionDuration";

/**
 * The order here is the order on the screen. A key is also the last part of its label's message
 * key, so a new one needs a text under voice.tutor.report.
 */
const TILES = {
  vtt: [
    "duration",
    "turns",
    "wpm",
    "mySpeaking",
    "tutorSpeaking",
    "myWords",
    "mySentences",
    "tutorSentences",
    "tutorWords",
  ],
  rtv: [
    "duration",
    "myTurns",
    "tutorTurns",
    "myWords",
    "tutorWords",
    "mySentences",
    "tutorSentences",
  ],
} as const;

/**
 * The union of both lists. It makes the compiler ask for a content for every key used in either.
 */
type TileKey = (typeof TILES)[ReportVariant][number];

interface TileContent {
  value: string | number;
  hint?: string | false;
}

/** What the card counts, in the order in which it is read. */
export function buildReportTiles(
  variant: ReportVariant,
  t: Translate,
  stats: SessionReport["stats"],
): ({ key: TileKey; label: string } & TileContent)[] {
  const learner = stats?.learner ?? {};
  const tutor = stats?.tutor ?? {};
  const words = ({ word_count, distinct_word_count }: typeof learner): TileContent => ({
    value: word_count ?? 0,
    hint: t("voice.tutor.report.distinctOf", { count: distinct_word_count ?? 0 }),
  });
  // Filled for both variants, whichever is shown. The tutor's speaking time is marked as estimated
  // only when the flag is exactly true; otherwise its hint is false and nothing is drawn.
  const contents: Record<TileKey, TileContent> = {
    duration: { value: formatSessionDuration(stats?.duration_seconds) },
    turns: { value: stats?.turn_count ?? 0 },
    wpm: { value: learner.words_per_minute ?? 0, hint: t("voice.tutor.report.wpmUnit") },
    mySpeaking: { value: formatSessionDuration(learner.speaking_seconds) },
    tutorSpeaking: {
      value: formatSessionDuration(tutor.speaking_seconds),
      hint: tutor.speaking_seconds_estimated === true && t("voice.tutor.report.estimated"),
    },
    myWords: words(learner),
    tutorWords: words(tutor),
    mySentences: { value: learner.sentence_count ?? 0 },
    tutorSentences: { value: tutor.sentence_count ?? 0 },
    myTurns: { value: learner.utterance_count ?? 0 },
    tutorTurns: { value: tutor.utterance_count ?? 0 },
  };
  return TILES[variant].map((key) => ({
    key,
    label: t(`voice.tutor.report.${key}`),
    ...contents[key],
  }));
}
