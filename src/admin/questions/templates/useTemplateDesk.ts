import { useMemo, useState } from "react";
import { useDraft } from "@/ui/useDraft";
import type {
  PromptVersionContent,
  QuestionPromptVersion,
  QuestionType,
} from "../api/questionTypes";
import { contentOf } from "./versionRules";

const NOTHING: PromptVersionContent = {
  version_no: "",
  version_name: "",
  prompt_template: "",
  stem_templates: [],
  option_display_templates: [],
};

/** The type and the version that are being worked on, and what is changed of the version. */
export function useTemplateDesk(
  types: readonly QuestionType[],
  allVersions: readonly QuestionPromptVersion[],
) {
  const [typeId, setTypeId] = useState("");
  const [versionId, setVersionId] = useState("");
  // Stays in the editor while a type has no version that could take its place.
  const [kept, setKept] = useState(NOTHING);

  const type = types.find(({ id }) => id === typeId) ?? types[0];
  const versions = allVersions.filter((version) => version.question_type_id === type?.id);
  const find = (wanted: string | null | undefined) => versions.find(({ id }) => id === wanted);
  const version = find(versionId) ?? find(type?.current_prompt_version_id) ?? versions[0];

  const stableKey = type?.stable_key ?? "";
  // The id keeps what was saved of one version from showing in another one with the same content.
  const record = useMemo(
    () => ({ id: version?.id ?? "", ...(version ? contentOf(version, stableKey) : kept) }),
    [version, stableKey, kept],
  );
  const draft = useDraft(record);
  const { id: shownId, ...content } = draft.value;

  // What was chosen stays so when the lists are read again and name another current version.
  if (type && type.id !== typeId) setTypeId(type.id);
  if (shownId !== versionId) {
    setVersionId(shownId);
    draft.reset();
  }

  return {
    type,
    versions,
    version,
    content,
    isDirty: draft.isDirty,
    change: (changes: Partial<PromptVersionContent>) => draft.change(changes),
    /** What has been typed since it was sent stays a change. */
    markSaved: (id: string, sent: PromptVersionContent) => {
      if (id === shownId) draft.markSaved({ id, ...sent });
    },
    openType: (id: string) => {
      setKept(content);
      setTypeId(id);
      draft.reset();
    },
    openVersion: (id: string) => {
      setVersionId(id);
      draft.reset();
    },
  };
}

export type TemplateDesk = ReturnType<typeof useTemplateDesk>;
