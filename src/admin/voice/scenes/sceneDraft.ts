/*
 * Reads a pasted draft and checks the form for a new pack. Problems come back as values, not
 * exceptions: parsing returns either a draft or an error text, and validation returns a list that
 * is empty when all is well. Parts of a draft with the wrong shape are skipped when speakers are
 * collected.
 */
import { isRecord } from "@/api/readLike";
import type { ParsedDraft, ScenePackRole } from "../api/scenePacks";

const failure = (error: string): ParsedDraft => ({ draft: null, packKey: null, error });

/**
 * Trims only for the test; the value itself is kept as written, so " a " stays " a ".
 */
const isFilled = (value: unknown): value is string =>
  typeof value === "string" && value.trim() !== "";

export function parseSceneDraftText(text: string): ParsedDraft {
  if (!text.trim()) return failure("请先粘贴或上传 Draft v2 JSON。");
  let draft: unknown;
  try {
    draft = JSON.parse(text);
  } catch (error) {
    return failure(`JSON 解析失败：${(error as Error).message}`);
  }
  // JSON.parse also accepts null, numbers and arrays, which have no fields to read.
  if (!isRecord(draft)) return failure("Draft 必须是一个 JSON 对象。");
  return { draft, packKey: isFilled(draft.pack_key) ? draft.pack_key : null, error: null };
}

const recordsOf = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : []);

/** Everyone who speaks in a draft, once, in order of appearance. */
export function collectDraftSpeakerRoles(draft: Record<string, unknown>): string[] {
  const lines = [
    ...recordsOf(draft.standalone_sentences),
    ...recordsOf(draft.dialogues).flatMap(({ turns }) => recordsOf(turns)),
  ];
  // A Set keeps the first place of each value: guest, waiter, guest becomes guest, waiter.
  return [...new Set(lines.map(({ speaker_role }) => speaker_role).filter(isFilled))];
}

interface NewPackProblem {
  /** The role's place, from 0; none for a problem of the whole form. */
  index?: number;
  field: "titleZh" | "roles" | keyof ScenePackRole;
  message: string;
}

export function validateNewScenePack(
  titleZh: string,
  roles: readonly ScenePackRole[],
): NewPackProblem[] {
  const problems: NewPackProblem[] = [];
  if (!titleZh.trim()) problems.push({ field: "titleZh", message: "中文标题必填" });
  if (roles.length === 0) problems.push({ field: "roles", message: "至少需要一个角色" });
  roles.forEach(({ role_key, label_zh, voice_profile }, index) => {
    const add = (field: keyof ScenePackRole, message: string) =>
      problems.push({ index, field, message });
    // The first role with this key finds itself, so only later ones have first below their index.
    // For a second guest, first is 0 and the message names role 1.
    const first = roles.findIndex((role) => role.role_key === role_key);
    // Blank keys are caught first, so two blank roles are not called duplicates of each other.
    if (!role_key.trim()) add("role_key", "role_key 必填");
    else if (first < index) {
      add("role_key", `role_key "${role_key}" 与第 ${first + 1} 个角色重复`);
    }
    if (!label_zh.trim()) add("label_zh", "中文标签必填");
    if (!voice_profile.trim()) {
      add("voice_profile", "必须选择音色，否则该包无法发布，且目前只能改数据库");
    }
  });
  return problems;
}

const EMPTY_ROLE = '{ "role_key": "", "label_zh": "", "label_en": "", "voice_profile": "" }';

/**
 * Must remain valid JSON once the empty roles are filled in, as a test parses it.
 */
export const SCENE_DRAFT_TEMPLATE = `{
  "schema_version": 3,
  "pack_key": "general.clarification",
  "situations": [
    {
      "situation_key": "sit01",
      "title_zh": "",
      "title_en": "",
      "roles": [
        ${EMPTY_ROLE},
        ${EMPTY_ROLE}
      ]
    }
  ],
  "standalone_sentences": [],
  "dialogues": []
}`;
