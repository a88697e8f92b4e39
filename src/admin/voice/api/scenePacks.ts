import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { invokeFunction } from "@/api/localApi";
import { maybe, readLike } from "@/api/readLike";
import { errorBody } from "@/api/serviceError";
import { callForReport, callService, unwrapServiceReply } from "@/api/serviceReply";
import { unhurriedWrite, write } from "@/api/write";

/** A draft as it was pasted, or what is wrong with it. */
export interface ParsedDraft {
  /** The document as it was written: the backend reads the rest of it. */
  draft: Record<string, unknown> | null;
  packKey: string | null;
  error: string | null;
}

export interface ScenePackRole {
  role_key: string;
  label_zh: string;
  voice_profile: string;
}

const pack = {
  id: "",
  packKey: "",
  ...maybe({ titleZh: "", status: "", draftRev: 0, roles: [maybe({ role_key: "" })] }),
};
export type ScenePackSummary = typeof pack;

export type SceneImportScope = "whole_pack" | "situations";

/** Only counted. */
const anything: unknown[] = [];

const situation = {
  situationKey: "",
  ...maybe({
    status: "",
    changedParts: [""],
    existing: maybe({ titleZh: "", sortOrder: 0 }),
    proposed: maybe({ titleZh: "", sortOrder: 0 }),
    proposedContent: maybe({ situationSentences: anything, dialogues: anything }),
  }),
};
export type SituationDiff = typeof situation;

const sentence = maybe({
  resolution: "",
  sentenceRef: "",
  placeholder: "",
  normalizedText: "",
  contentHash: "",
});
export type SentenceResolution = typeof sentence;

const blocker = maybe({ message: "", affectedRoleKeys: [""] });

const report = maybe({
  /** Null: the draft was refused before its pack was looked up. */
  found: false as boolean,
  pack: maybe({ packKey: "", status: "" }),
  currentDraftRev: 0,
  errors: [""],
  warnings: [""],
  diff: maybe({ situations: [situation], cacheChanges: [maybe({ status: "" })] }),
  sentenceResolution: maybe({ bySentence: [sentence] }),
  configurationBlockers: [blocker],
});
export type SceneDraftReport = Omit<typeof report, "diff"> & {
  diff?: ((typeof report)["diff"] & { cacheStatus?: unknown }) | null;
  conflict?: boolean;
  canCommit?: boolean;
  isNoop?: boolean;
};

export const scenePacksQuery = () =>
  queryOptions({
    queryKey: ["scene-packs"],
    staleTime: 0,
    queryFn: async () => (await callService("listScenePacks", {}, { packs: [pack] })).packs ?? [],
  });

const stalePacks = () => [scenePacksQuery().queryKey];

interface DraftImport {
  parsed: ParsedDraft;
  scope: SceneImportScope;
}

interface DryRun {
  report: SceneDraftReport;
  /** The state of the pack that the report compares with; null for a pack that is not there. */
  baseRev: number | null;
}

const DRY_RUN_DEADLINE_MS = 120_000;

/** Compares a draft with what is stored, and changes nothing. */
export const sceneDryRun = unhurriedWrite(
  async ({ parsed, scope }: DraftImport, client): Promise<DryRun> => {
    if (parsed.error) throw new Error(parsed.error);
    const packs = await client.fetchQuery(scenePacksQuery());
    const baseRev = packs.find(({ packKey }) => packKey === parsed.packKey)?.draftRev ?? null;
    const fields = {
      draft: parsed.draft,
      pack_key: parsed.packKey,
      ...(baseRev !== null && { expected_draft_rev: baseRev }),
      import_scope: scope,
    };
    const analysis = callForReport("analyzeSceneDraft", fields, report);
    // Without an end it would lock the page, with the draft in it.
    return { report: await withDeadline(analysis, DRY_RUN_DEADLINE_MS), baseRev };
  },
);

const commitResult = maybe({
  draftRev: 0,
  created: 0,
  reused: 0,
  conflictReason: "",
  reason: "",
});
type SceneCommitResult = typeof commitResult & { ok?: boolean; noop?: boolean };
type CommitReply = SceneCommitResult & { data?: SceneCommitResult | null };

/** Carries the state that the report was about: the backend refuses when the pack has changed since. */
export const sceneCommit = write(
  async ({
    parsed,
    scope,
    baseRev,
  }: DraftImport & { baseRev: number | null }): Promise<SceneCommitResult> => {
    // Its `ok` of false is an outcome to be told, and no failure.
    const reply = await invokeFunction<CommitReply | null>("commitSceneDraft", {
      draft: parsed.draft,
      pack_key: parsed.packKey,
      expected_draft_rev: baseRev,
      import_scope: scope,
    });
    // It stands beside a `data` or within it.
    const data = reply?.data ?? reply;
    return { ok: reply?.ok === true, ...unwrapServiceReply({ data }, commitResult) };
  },
  stalePacks,
);

export interface NewScenePackFields {
  pack_key: string;
  title_zh: string;
  title_en: string | null;
  roles: readonly ScenePackRole[];
}

export const scenePackCreation = write(
  async (fields: NewScenePackFields) =>
    (await callService("createScenePack", { ...fields }, { pack })).pack ?? null,
  stalePacks,
);

export const scenePackPublication = write(
  (pack_id: string) => callService("publishScenePack", { pack_id }),
  stalePacks,
);
export const scenePackWithdrawal = write(
  (pack_id: string) => callService("withdrawScenePack", { pack_id }),
  stalePacks,
);

const publishFailure = maybe({
  error: "",
  rejectedSentences: [maybe({ sentenceId: "", ref: "", referencedBy: [""], text: "" })],
  configurationBlockers: [blocker],
});
export type ScenePublishFailure = typeof publishFailure;

/** Why a pack was not published: the backend names every sentence and role that stands in the way. */
export const readPublishFailure = (error: Error): ScenePublishFailure =>
  readLike(errorBody(error) as ScenePublishFailure, publishFailure) ?? {};
