/*
 * Shows the custom content chat as a page of its own and keeps its project in the address. The
 * `project` parameter gives the chat its starting project, and a change of project inside the chat
 * is written back.
 */
import { useEffect } from "react";
import { useNavigate, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Page } from "@/ui/Page";
import { ChatShell } from "../chat/ChatShell";
import { useCustomContentChat } from "./useCustomContentChat";
import { useTranscript } from "./useTranscript";

export default function CustomContentPage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const [params, setParams] = useSearchParams();
  const { transcript, post } = useTranscript(t("chat.custom.greeting"));
  // No parameter gives an empty string, which stands for no project.
  const addressed = params.get("project") ?? "";
  const { projectId, ...chat } = useCustomContentChat({
    post,
    initialProjectId: addressed,
    onLeave: () => void navigate("/voice"),
  });

  // Reloaded, or come back to, the page goes on with the same project.
  useEffect(() => {
    // Without this check the effect would write an address that already agrees. `replace` keeps
    // each change of project from adding a step to the browser's history.
    if (projectId === addressed) return;
    setParams(projectId ? { project: projectId } : {}, { replace: true });
  }, [projectId, addressed, setParams]);

  return (
    <Page width="task" fills="window" title={t("voice.source.custom")} backTo="/voice">
      <ChatShell transcript={transcript} followEpoch={transcript.length} {...chat} />
    </Page>
  );
}
