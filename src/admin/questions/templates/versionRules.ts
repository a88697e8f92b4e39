/*
 * Holds the rules for numbering, naming, filling and publishing prompt versions; nothing here is
 * sent or stored. The number worked out for a new draft goes into its name, its stable key and its
 * version field alike. A stored version is filled up with default templates before it is edited,
 * and content is held back from publication by the first rule it breaks.
 */
import type {
  PromptVersionContent,
  QuestionPromptVersion,
  QuestionType,
  StemTemplate,
} from "../api/questionTypes";
import { defaultOptionDisplayTemplates, defaultStemTemplates } from "../model/defaultTemplates";
import { findUnsupportedPromptVariables, findUnsupportedStemVariables } from "./templateVariables";

/**
 * Anchored at both ends: "v1.2.0" fits, while "1.2.0", "v1.2" and "v1.2.0-beta" do not.
 */
const VERSION_NO = /^v(\d+)\.(\d+)\.(\d+)$/;

/** One minor step above the highest; numbers of another form do not count. */
export function nextPromptVersionNo(
  versions: readonly Pick<QuestionPromptVersion, "version_no">[],
): string {
  // Parts are compared as numbers, not as text: of v1.9.0 and v1.10.2 the second is higher, and
  // v1.11.0 follows. The last part is dropped, since the next number ends in 0 anyway. If nothing
  // fits the form, the result is v1.0.0.
  const [highest] = versions
    .map(({ version_no }) =>
      VERSION_NO.exec(version_no ?? "")
        ?.slice(1)
        .map(Number),
    )
    .filter((parts) => parts !== undefined)
    .map(([major = 0, minor = 0]) => ({ major, minor }))
    .toSorted((a, b) => b.major - a.major || b.minor - a.minor);
  return highest ? `v${highest.major}.${highest.minor + 1}.0` : "v1.0.0";
}

export function promptVersionLabel(version: QuestionPromptVersion, type: QuestionType): string {
  const { id, version_no, version_name, status } = version;
  const unnamed = VERSION_NO.test(version_no ?? "") ? "未命名版本" : "未命名历史版本";
  // Either sign is enough, so two versions can carry the label while the type's pointer and the
  // status disagree.
  const isCurrent = id === type.current_prompt_version_id || status === "active";
  const state = isCurrent ? "当前版本" : status || "draft";
  return `${version_name || unnamed}（${version_no || "无版本号"} / ${state}）`;
}

/** A version as the editor shows it: without templates of its own it has the type's default ones. */
export function contentOf(version: QuestionPromptVersion, stableKey: string): PromptVersionContent {
  // An empty list counts as none, just like null.
  const { stem_templates: stems, option_display_templates: forms } = version;
  return {
    version_no: version.version_no ?? "",
    version_name: version.version_name ?? "",
    prompt_template: version.prompt_template ?? "",
    stem_templates: stems?.length ? stems : defaultStemTemplates(stableKey),
    option_display_templates: forms?.length ? forms : defaultOptionDisplayTemplates(),
  };
}

/** A draft with the given content, or an empty one. */
export function newPromptVersion(
  type: QuestionType,
  versions: readonly QuestionPromptVersion[],
  by: string,
  copied?: PromptVersionContent,
): Omit<QuestionPromptVersion, "id"> {
  const now = new Date().toISOString();
  const version_no = nextPromptVersionNo(versions);
  const name = type.name_cn ?? "";
  // A copy of an unnamed version takes the type's name instead.
  const content = copied
    ? { ...copied, version_name: `${copied.version_name || name} 副本 ${version_no}` }
    : {
        version_name: `${name} - 新 Prompt ${version_no}`,
        prompt_template: "",
        stem_templates: defaultStemTemplates(type),
        option_display_templates: defaultOptionDisplayTemplates(),
      };
  // The spread comes first, so that the new number replaces the one copied along. With the key
  // "cloze" and v1.2.0 the stable key becomes "cloze_v1_2_0".
  return {
    ...content,
    version_no,
    question_type_id: type.id,
    question_type_stable_key: type.stable_key,
    stable_key: `${type.stable_key}_${version_no.replaceAll(".", "_")}`,
    status: "draft",
    created_at: now,
    updated_at: now,
    created_by: by,
    updated_by: by,
  };
}

/** Of all stems, whatever their status; what two of them hold stands there twice. */
export const findStemErrors = (
  stems: readonly StemTemplate[],
  handler: string | null | undefined,
): string[] => stems.flatMap(({ text }) => findUnsupportedStemVariables(text, handler));

/**
 * False for an empty list, which therefore blocks publication.
 */
const hasActive = (templates: readonly { status: string }[]) =>
  templates.some(({ status }) => status === "active");

/** Why the content cannot be published; nothing when it can. */
export function findPublishFault(
  content: PromptVersionContent,
  handler: string | null | undefined,
): string | undefined {
  const { prompt_template, stem_templates, option_display_templates } = content;
  // Spaces and line breaks alone count as empty.
  if (!prompt_template.trim()) return "Prompt 模板不能为空";
  const promptErrors = findUnsupportedPromptVariables(prompt_template);
  if (promptErrors.length > 0) return `Prompt 变量不支持：${promptErrors.join("、")}`;
  if (!hasActive(stem_templates)) return "至少需要一个 active 题干模板";
  // A stem that is not active can block publication too.
  const stemErrors = findStemErrors(stem_templates, handler);
  if (stemErrors.length > 0) return `题干变量不支持：${stemErrors.join("、")}`;
  if (!hasActive(option_display_templates)) return "至少需要一个 active 选项展示形态";
  return undefined;
}
