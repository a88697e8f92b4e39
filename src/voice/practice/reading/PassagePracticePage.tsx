import { useQuery } from "@tanstack/react-query";
import { useNavigate, useSearchParams } from "react-router";
import { errorStatus } from "@/api/serviceError";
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

  if (draft && !isDiscarded(draft)) return <PassageReading key={draft.id} draft={draft} />;
  if (projectId && drafts.isPending) return <PageSpinner />;
  const isUnknown = !drafts.data && drafts.isError && errorStatus(drafts.error) !== 404;
  return (
    <MissingText
      onLeave={() => void navigate("/my-practice-content")}
      onRetry={isUnknown ? () => void drafts.refetch() : undefined}
    >
      {t(isUnknown ? "challengeResult.loadFailed" : "voice.practice.passageGone")}
    </MissingText>
  );
}
