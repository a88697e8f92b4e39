/*
 * Finds one dialogue draft by the `project` and `draft` query parameters and asks how it is to be
 * practised. The guards run in order: missing ids, a pending list, a draft that is not in the
 * list, then the style. The style state picks line-by-line reading or acting out a role; with any
 * other value the question is shown as a chat. Both practices come back to that question on exit,
 * while "back" in the chat goes to the project.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import { dialogueDraftsQuery, draftTitle } from "../api/customContent";
import { ChatShell } from "../chat/ChatShell";
import { FollowAlongPractice } from "./FollowAlongPractice";
import { ImmersivePractice } from "./ImmersivePractice";
import { MissingText } from "./MissingText";
import { useStepBack } from "./useStepBack";

export default function DialoguePracticePage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const stepBack = useStepBack("/custom-content");
  const [params] = useSearchParams();
  const projectId = params.get("project") ?? "";
  const draftId = params.get("draft") ?? "";
  // The address gives only the first value; later choices are not written back to it. An unknown
  // style such as "foo" matches neither branch below and ends at the question.
  const [style, setStyle] = useState(params.get("style"));
  const drafts = useQuery({ ...dialogueDraftsQuery(projectId), enabled: projectId !== "" });

  // Has to come before the pending check: without a project the query is disabled and stays
  // pending, so the spinner would never end.
  if (!projectId || !draftId) {
    return (
      <StatusCard
        title={t("chat.practice.missingTarget")}
        actions={<Button onClick={stepBack}>{t("chat.practice.back")}</Button>}
      />
    );
  }
  if (drafts.isPending) return <PageSpinner label={t("chat.practice.loadingDialogue")} />;

  const project = `/custom-content?project=${encodeURIComponent(projectId)}`;
  const leave = () => void navigate(project);
  const draft = drafts.data?.find(({ id }) => id === draftId);
  // A failed load without data ends here too; `MissingText` tells it from a deleted draft by the
  // query's error.
  if (!draft) {
    return (
      <MissingText drafts={drafts} onLeave={leave}>
        {t("chat.practice.dialogueGone")}
      </MissingText>
    );
  }

  const title = draftTitle(draft);
  const askAgain = () => setStyle(null);
  if (style === "follow_along") {
    return <FollowAlongPractice draftId={draft.id} title={title} onExit={askAgain} />;
  }
  if (style === "immersive") {
    return <ImmersivePractice draft={draft} onExit={askAgain} />;
  }

  return (
    <Page width="task" fills="window" title={title} backTo={project}>
      <ChatShell
        transcript={[
          { id: "ask", role: "system", text: t("chat.custom.howToPractise", { title }) },
        ]}
        choice={{
          options: [
            { key: "follow_along", label: t("chat.custom.followAlong") },
            { key: "immersive", label: t("chat.custom.immersive") },
            { key: "back", label: t("chat.lookAround"), pinned: true },
          ],
          onSelect: ({ key }) => (key === "back" ? leave() : setStyle(key)),
        }}
      />
    </Page>
  );
}
