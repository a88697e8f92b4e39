/*
 * Puts together the desk where a question type's prompt versions, stem templates and option forms
 * are edited and tried out. Three queries load the types, the versions and the batches;
 * useTemplateDesk turns the first two into the current type, version and content, which the panels
 * then share. useVersionActions works on the same desk, and while it creates a draft the editing
 * panels are locked, but the test bench is not.
 */
import { useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { messageFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import { benchBatchesQuery, promptVersionsQuery, questionTypesQuery } from "../api/questionTypes";
import { PromptTemplateEditor } from "./PromptTemplateEditor";
import { PromptTestBench } from "./PromptTestBench";
import { QuestionTypeVersionPanel } from "./QuestionTypeVersionPanel";
import { StemTemplatePanel } from "./StemTemplatePanel";
import { useTemplateDesk } from "./useTemplateDesk";
import { useVersionActions } from "./useVersionActions";
import { VersionActionBar } from "./VersionActionBar";

export default function AdminQuestionTemplatesPage() {
  const types = useQuery(questionTypesQuery());
  // Spread last, so these options win over any of the same name in the query.
  const versions = useQuery({ ...promptVersionsQuery(), ...SAVED_WHOLE });
  const batches = useQuery(benchBatchesQuery());
  const loads = [types, versions, batches];
  // Also true while old data are read again, which is why the spinner below asks for missing data
  // as well.
  const isLoading = loads.some(({ isFetching }) => isFetching);
  // One failure is shown at a time, the first in the order types, versions, batches.
  const failed = loads.find(({ error }) => error);

  // The batches are left out on purpose of this test: editing can begin without them, and the test
  // bench takes them as undefined until they come.
  const isThere = types.data !== undefined && versions.data !== undefined;
  // A hook has to run on every render, so the desk is called with empty lists at first. Both lists
  // are held back until both are there; otherwise the desk would see types that seem to have no
  // versions.
  const desk = useTemplateDesk(isThere ? types.data : [], isThere ? versions.data : []);
  const actions = useVersionActions(desk);
  const { type, version, content, change } = desk;
  useLeaveGuard(desk.isDirty, "Prompt 版本有未保存修改，确认离开吗？");

  // The prompt editor and the stem panel are keyed by the version's id, so choosing another
  // version mounts them anew and nothing kept inside them carries over from the last one.
  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title={["题型模板", "Prompt 管理", type?.name_cn].filter(Boolean).join(" / ")}
        description="左侧管理 AI Prompt；右侧管理前台题干模板与选项展示形态。"
        actions={
          <Button
            variant="outline"
            busy={isLoading}
            onClick={() => loads.forEach(({ refetch }) => void refetch())}
          >
            <RefreshCw aria-hidden />
            刷新
          </Button>
        }
      >
        {failed?.error && !isLoading && (
          <Alert variant="destructive" className="mb-4">
            {messageFirst("加载题型模板失败")(failed.error)}
          </Alert>
        )}
        {!isThere && isLoading && <PageSpinner />}
        {isThere && !type && <EmptyState title="还没有题型" />}
        {isThere && type && (
          <>
            <VersionActionBar desk={desk} actions={actions} />
            <div className="grid items-start gap-5 pt-4 pb-8 xl:grid-cols-[minmax(0,1fr)_30vw] [&_:is(a,button,input,select,textarea)]:scroll-mt-36">
              {/* What is typed while a new draft is on its way would be lost with its coming. */}
              <fieldset disabled={actions.creation.busy} className="contents">
                <div className="min-w-0 space-y-5">
                  <QuestionTypeVersionPanel types={types.data} desk={desk} />
                  <PromptTemplateEditor
                    key={version?.id}
                    prompt={content.prompt_template}
                    onPrompt={(prompt_template) => change({ prompt_template })}
                  />
                </div>
                <div className="min-w-0 xl:sticky xl:top-34 xl:col-start-2 xl:row-span-2 xl:row-start-1 xl:max-h-[calc(100dvh-9.5rem)] xl:overflow-y-auto">
                  <StemTemplatePanel key={version?.id} desk={desk} />
                </div>
              </fieldset>
              <PromptTestBench desk={desk} batches={batches.data} />
            </div>
          </>
        )}
      </Page>
    </ContentAdminFrame>
  );
}
