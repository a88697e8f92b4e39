import { queryOptions, type QueryClient } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { maybe, readLike } from "@/api/readLike";
import { write } from "@/api/write";

const stemTemplate = {
  id: "",
  text: "",
  status: "",
  ...maybe({ weight: 0, created_at: "", updated_at: "" }),
};
/** The words above a question's options, with variables in single braces. */
export type StemTemplate = typeof stemTemplate;

const optionDisplayTemplate = {
  id: "",
  label_style: "",
  layout: "",
  status: "",
  ...maybe({ weight: 0 }),
};
export type OptionDisplayTemplate = typeof optionDisplayTemplate;

const questionType = {
  id: "",
  stable_key: "",
  ...maybe({
    name_cn: "",
    name_en: "",
    handler_key: "",
    parser_key: "",
    renderer_key: "",
    grader_key: "",
    questions_per_item: 0,
    status: "",
    current_prompt_version_id: "",
    updated_at: "",
  }),
};
export type QuestionType = typeof questionType;

const promptVersion = {
  id: "",
  question_type_id: "",
  status: "",
  ...maybe({
    question_type_stable_key: "",
    stable_key: "",
    version_no: "",
    version_name: "",
    prompt_template: "",
    stem_templates: [stemTemplate],
    option_display_templates: [optionDisplayTemplate],
    created_at: "",
    updated_at: "",
    published_at: "",
    created_by: "",
    updated_by: "",
  }),
};
export type QuestionPromptVersion = typeof promptVersion;

const questionTypes = entityClient<QuestionType>("QuestionType", questionType);
const promptVersions = entityClient<QuestionPromptVersion>("QuestionPromptVersion", promptVersion);

const QUESTION_TEMPLATES = ["questionTemplates"];

/** Every type, in the order of its fixed key. */
export const questionTypesQuery = () =>
  queryOptions({
    queryKey: [...QUESTION_TEMPLATES, "types"],
    queryFn: () => questionTypes.list("stable_key", 100),
  });

/** The types that a new batch may ask for. */
export const activeQuestionTypesQuery = () =>
  queryOptions({
    queryKey: [...QUESTION_TEMPLATES, "activeTypes"],
    queryFn: () => questionTypes.filter({ status: "active" }, "stable_key", 100),
  });

/** Of all types, the last edited first. */
export const promptVersionsQuery = () =>
  queryOptions({
    queryKey: [...QUESTION_TEMPLATES, "versions"],
    queryFn: () => promptVersions.list("-updated_at", 500),
  });

/** What an editor changes of a version. It is saved, published and copied as a whole. */
export interface PromptVersionContent {
  version_no: string;
  version_name: string;
  prompt_template: string;
  stem_templates: StemTemplate[];
  option_display_templates: OptionDisplayTemplate[];
}

interface VersionAct {
  id: string;
  /** The e-mail of who does it. */
  by: string;
}

const stamp = (by: string, now = new Date().toISOString()) => ({ updated_at: now, updated_by: by });

/** The list at hand follows at once, also when it cannot be read again. */
async function updateVersion(
  id: string,
  changes: Partial<QuestionPromptVersion>,
  client: QueryClient,
) {
  await promptVersions.update(id, changes);
  client.setQueryData(promptVersionsQuery().queryKey, (rows) =>
    rows?.map((row) => (row.id === id ? { ...row, ...changes } : row)),
  );
}

const makesStale = () => [QUESTION_TEMPLATES];

async function createVersion(
  version: Omit<QuestionPromptVersion, "id">,
  client: QueryClient,
): Promise<QuestionPromptVersion> {
  const { queryKey } = promptVersionsQuery();
  const reply = readLike(await promptVersions.create(version), promptVersion);
  const { stable_key, created_at } = version;
  const created = reply?.id
    ? { ...version, ...reply }
    : // It is there, but the reply does not name it.
      (await promptVersions.list("-updated_at", 20)).find(
        (row) => row.stable_key === stable_key && row.created_at === created_at,
      );
  if (!created) throw new Error("草稿可能已创建，但未能读取。请先刷新，再决定是否重试。");
  // A list that was asked for earlier would come without it.
  await client.cancelQueries({ queryKey });
  client.setQueryData(queryKey, (rows = []) => [
    created,
    ...rows.filter(({ id }) => id !== created.id),
  ]);
  return created;
}

export const promptVersionCreation = write(createVersion, makesStale);

export const promptVersionSave = write(
  ({ id, by, content }: VersionAct & { content: PromptVersionContent }, client) =>
    updateVersion(id, { ...content, ...stamp(by) }, client),
  makesStale,
);

export const promptVersionArchiving = write(
  ({ id, by }: VersionAct, client) =>
    updateVersion(id, { status: "archived", ...stamp(by) }, client),
  makesStale,
);

interface Publication extends VersionAct {
  typeId: string;
  content: PromptVersionContent;
}

/** Several writes, of which a later one may fail. To publish again completes them. */
async function publishVersion({ id, by, typeId, content }: Publication, client: QueryClient) {
  const now = new Date().toISOString();
  // Not those of the list in sight: a colleague may have published another one since.
  const active = await promptVersions.filter(
    { question_type_id: typeId, status: "active" },
    "-updated_at",
    100,
  );
  const retired = await Promise.allSettled(
    active
      .filter((version) => version.id !== id)
      .map((version) =>
        updateVersion(version.id, { status: "deprecated", ...stamp(by, now) }, client),
      ),
  );
  const failed = retired.find((outcome) => outcome.status === "rejected");
  if (failed) throw failed.reason;
  const changes = { ...content, status: "active", published_at: now, ...stamp(by, now) };
  await updateVersion(id, changes, client);
  await questionTypes.update(typeId, { current_prompt_version_id: id, updated_at: now });
}

export const promptVersionPublication = write(publishVersion, makesStale);

const benchBatch = { id: "", batch_id: "", ...maybe({ batch_name: "" }) };
export type BenchBatch = typeof benchBatch;

/** Batches whose items a prompt can be tried with, the last changed first. */
export const benchBatchesQuery = () =>
  queryOptions({
    queryKey: [...QUESTION_TEMPLATES, "batches"],
    queryFn: () => entityClient<BenchBatch>("QuestionBatch", benchBatch).list("-updated_at", 100),
  });

const benchItem = {
  id: "",
  code: "",
  ...maybe({
    word: "",
    pos: "",
    meaning_cn: "",
    meaning_en: "",
    word_frequency: maybe({ collins: 0, bnc: 0, frq: 0 }),
  }),
};

/** The first items of a batch. */
export const listBenchItems = (batchId: string, limit: number) =>
  entityClient<typeof benchItem>("QuestionBatchItem", benchItem).filter(
    { batch_id: batchId },
    "code",
    limit,
  );
