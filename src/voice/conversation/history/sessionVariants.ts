import type { MessageKey } from "@/i18n/translate";
import { fetchRealtimeSessionReport, submitRealtimeSessionFeedback } from "../api/realtimeReport";
import type { VoiceSessionSummary } from "../api/sessionHistory";
import type {
  FetchSessionReport,
  ReportVariant,
  SubmitSessionFeedback,
} from "../api/sessionReport";
import { fetchTutorSessionReport, submitTutorSessionFeedback } from "../api/tutor";

interface SessionVariant {
  variant: ReportVariant;
  titleKey: MessageKey;
  fetchReport: FetchSessionReport;
  submitFeedback: SubmitSessionFeedback;
}

const SESSION_VARIANTS: readonly SessionVariant[] = [
  {
    variant: "vtt",
    titleKey: "voice.tutor.title",
    fetchReport: fetchTutorSessionReport,
    submitFeedback: submitTutorSessionFeedback,
  },
  {
    variant: "rtv",
    titleKey: "voice.realtime.title",
    fetchReport: fetchRealtimeSessionReport,
    submitFeedback: submitRealtimeSessionFeedback,
  },
];

/** Undefined for a kind of talk that this application does not know. */
export const sessionVariantOf = ({ variant }: VoiceSessionSummary): SessionVariant | undefined =>
  SESSION_VARIANTS.find((known) => known.variant === variant);
