/*
 * Shows the learner's own content as a chat on a page of its own. The chat here only offers the
 * choice; picking a project leads to another page.
 */
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Page } from "@/ui/Page";
import { ChatShell } from "../chat/ChatShell";
import { usePracticeLibraryChat } from "./usePracticeLibraryChat";
import { useTranscript } from "./useTranscript";

export default function MyPracticeContentPage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const { transcript, post } = useTranscript(t("chat.library.greeting"));
  const { choice } = usePracticeLibraryChat({
    active: true,
    post,
    // The id is encoded because it becomes part of a query string, where a character such as `&`
    // would cut it short.
    onOpen: ({ project_id }) =>
      void navigate(`/custom-content?project=${encodeURIComponent(project_id)}`),
    onLeave: () => void navigate("/voice"),
  });
  return (
    <Page width="task" fills="window" title={t("voice.source.myContent")} backTo="/voice">
      <ChatShell transcript={transcript} followEpoch={transcript.length} choice={choice} />
    </Page>
  );
}
