/*
 * Finds a passage draft by the `project` and `draft` query parameters and opens it for reading, or
 * says that it is gone.
 */
import { useQuery } from "@tanstack/react-query";
import { useNavigate, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { PageSpinner } from "@/ui/Spinner";
import { isDiscarded, passageDraftsQuery } from "../api/customContent";
import { MissingText } from "./MissingText";
import { PassageReading } from "./PassageReading";

export default function PassagePracticePage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const [params] = useSearchParams();
  const projectId = params.get("project") ?? "";
  const draftId = params.get("draft") ?? "";
  const drafts = useQuery({ ...passageDraftsQuery(projectId), enabled: projectId !== "" });
  const draft = drafts.data?.find(({ id }) => id === draftId);

  // Looked at before the query's state, so a discarded draft counts as missing. The key starts the
  // reading afresh for another draft.
  if (draft && !isDiscarded(draft)) return <PassageReading key={draft.id} draft={draft} />;
  // Without a project the disabled query stays pending for good, hence the test of `projectId`.
  if (projectId && drafts.isPending) return <PageSpinner />;
  return (
    <MissingText drafts={drafts} onLeave={() => void navigate("/my-practice-content")}>
      {t("voice.practice.passageGone")}
    </MissingText>
  );
}
