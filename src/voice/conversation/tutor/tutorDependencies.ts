import type { Translate } from "@/i18n/I18nProvider";
import type { VoiceConfig } from "../../practice/api/wallet";
import type { TutorRun, TutorTurnReply } from "../api/tutor";
import type { TurnJudge } from "../turn/turnJudge";
import type { TurnListener } from "../turn/turnListener";
import type { SpokenLine } from "./spokenLine";

/** The microphone of one talk, and what is made of its sound. */
export interface Ears extends Pick<
  TurnListener,
  "watch" | "endWatch" | "listen" | "finish" | "cancel" | "level"
> {
  /** Gives the microphone back. */
  close: () => void;
}

export interface TutorDependencies {
  roleProfileId: string;
  t: Translate;
  /** As the server has it now; it may change at any time. */
  readConfig: () => VoiceConfig | undefined;
  isPageHidden: () => boolean;
  /** Asks for the microphone. */
  openEars: () => Promise<Ears>;
  judge: TurnJudge["judge"];
  /** Within a press: what is said later may be heard then. */
  unlockVoice: () => void;
  createLine: (sound: Blob) => SpokenLine;
  createRun: (requestId: string, roleProfileId: string) => Promise<TutorRun>;
  fetchRunStatus: (
    runToken: string,
  ) => Promise<{ active?: boolean | null; reason?: string | null }>;
  revokeRun: (runToken: string) => Promise<unknown>;
  submitTurn: (runToken: string, requestId: string, sound: Blob) => Promise<TutorTurnReply>;
  fetchSound: (runToken: string, turnIndex: number) => Promise<Blob>;
  /** The talk cannot begin for want of points. */
  onOutOfPoints: () => void;
}

/** Whether the talk that something belongs to is still going on. To be asked after every `await`. */
export type IsWanted = () => boolean;
