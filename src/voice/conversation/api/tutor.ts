import { maybe, readLike } from "@/api/readLike";
import { createRequest, readJson } from "@/api/request";
import { getCurrentLocale } from "@/i18n/locale";
import { resolveApiUrl } from "@/platform/shell";
import { blobToBase64 } from "../../practice/api/blobToBase64";
import {
  type FetchSessionReport,
  readSessionReport,
  type SubmitSessionFeedback,
} from "./sessionReport";

const BASE = "/api/local/tutor";

/** Failures are `RequestError`s with the service's `code`. */
const tutorApiFetch = createRequest({
  base: BASE,
  headers: () => ({ "X-QuillMere-Locale": getCurrentLocale() }),
  failure: (status) => `Tutor API ${status}`,
  code: { field: "error_code", fallback: "TUTOR_REQUEST_FAILED" },
});

const post = (path: string, json: Record<string, unknown>) =>
  tutorApiFetch(path, { method: "POST", json });

const tutorRun = {
  run_token: "",
  ...maybe({
    expires_at: "",
    context: maybe({ display_name: "", role_display_name: "" }),
    /** What the tutor says first: plain or SSML, or nothing. */
    opening_text: "",
  }),
};
export type TutorRun = typeof tutorRun;

/** The same request id gets the same run. */
export async function createTutorRun(requestId: string, roleProfileId: string): Promise<TutorRun> {
  const reply = await post("/run", { request_id: requestId, role_profile_id: roleProfileId });
  const run = readLike(reply, tutorRun) as TutorRun | null | undefined;
  if (!run?.run_token) throw new Error("The tutor's reply names no run");
  return run;
}

const tutorRunStatus = maybe({ active: false, reason: "" });
type TutorRunStatus = typeof tutorRunStatus;

export async function fetchTutorRunStatus(runToken: string): Promise<TutorRunStatus> {
  const reply = await tutorApiFetch(`/run-status?run_token=${encodeURIComponent(runToken)}`);
  return (readLike(reply, tutorRunStatus) ?? {}) as TutorRunStatus;
}

export const revokeTutorRun = (runToken: string) => post("/revoke-run", { run_token: runToken });

const tutorTurnReply = maybe({
  /** Nobody spoke in what was sent. */
  silence: false,
  transcript_text: "",
  /** Plain or SSML. */
  reply_text: "",
  turn_index: 0,
  balance_outlook: maybe({ est_seconds_left: 0 }),
});
export type TutorTurnReply = typeof tutorTurnReply;

export async function submitTutorTurn(
  runToken: string,
  requestId: string,
  /** A WAV file of 16 kHz. */
  blob: Blob,
): Promise<TutorTurnReply> {
  const reply = readLike(
    await post("/turn", {
      audio_base64: await blobToBase64(blob),
      run_token: runToken,
      request_id: requestId,
    }),
    tutorTurnReply,
  ) as TutorTurnReply | null | undefined;
  if (!reply) throw new Error("The tutor's reply cannot be read");
  return reply;
}

/** 0 is the opening line. */
function tutorTurnAudioUrl(runToken: string, turnIndex: number): string {
  const url = new URL(resolveApiUrl(`${BASE}/turn-audio`), window.location.origin);
  url.searchParams.set("run_token", runToken);
  url.searchParams.set("turn_index", String(turnIndex));
  return url.href;
}

const readTurnAudio = createRequest({
  base: BASE,
  read: (response) =>
    response.headers.get("Content-Type")?.includes("json") ? readJson(response) : response.blob(),
  failure: (status) => `turn-audio ${status}`,
  code: { field: "error_code" },
});

export const fetchTutorTurnAudio = (runToken: string, turnIndex: number) =>
  readTurnAudio<Blob>(
    "/turn-audio",
    {},
    fetch(tutorTurnAudioUrl(runToken, turnIndex), { credentials: "include" }),
  );

export const fetchTutorSessionReport: FetchSessionReport = async (runToken) =>
  readSessionReport(await post("/session-report", { run_token: runToken }));

export const submitTutorSessionFeedback: SubmitSessionFeedback = (
  runToken,
  ratings = {},
  comment = null,
) => post("/session-feedback", { run_token: runToken, ratings, comment });
