/*
 * Lists the reinforcement questions of the bank in a table, below the template generator, the
 * filters and the panels for editing and viewing one question. A single query supplies the
 * questions, and the filters held by useListAddress narrow them here during rendering. The table's
 * columns get two callbacks: viewing opens the detail, while editing opens the editor, closes the
 * detail and reads the list again. Both panels look their question up in the query's data on each
 * render, so a reread reaches them while they are open.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useMemo, useState } from "react";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { DataTable } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { useListAddress } from "@/ui/useListAddress";
import { type ReinforcementQuestion, reinforcementQuestionsQuery } from "../api/bankQuestions";
import { questionColumns } from "./questionColumns";
import { filterQuestions, NO_QUESTION_FILTERS } from "./questionFilters";
import { ReinforcementQuestionDetail } from "./ReinforcementQuestionDetail";
import { ReinforcementQuestionEditor } from "./ReinforcementQuestionEditor";
import { ReinforcementQuestionFilters } from "./ReinforcementQuestionFilters";
import { TemplateGeneratorPanel } from "./TemplateGeneratorPanel";

const rowKey = ({ id }: ReinforcementQuestion) => id;

interface Editing {
  /** None for a new question. */
  question: ReinforcementQuestion | undefined;
  /** Each opening begins anew, also that of the same question. */
  opening: number;
}

export default function AdminReinforcementQuestionsPage() {
  const { filters, setFilters } = useListAddress(NO_QUESTION_FILTERS);
  const bank = useQuery({ ...reinforcementQuestionsQuery(), ...SAVED_WHOLE });
  // Taken out of the query because refetch stays the same function between renders while the
  // result object changes. With the whole result as a dependency, the columns would be rebuilt at
  // every change of the query.
  const { refetch } = bank;
  const [editing, setEditing] = useState<Editing | null>(null);
  // Holds the row as it was when clicked. Viewing leaves an open editor alone, so both panels may
  // be open, and the table then marks the row of the detail.
  const [detail, setDetail] = useState<ReinforcementQuestion | null>(null);

  const { edit, columns } = useMemo(() => {
    const edit = (question?: ReinforcementQuestion) => {
      // The number becomes the key of the editor. Opening a question while the editor is open goes
      // from 1 to 2 and mounts a new editor with a new draft. After closing, the count starts at 1
      // again, which does no harm since the old editor is gone.
      setEditing((last) => ({ question, opening: (last?.opening ?? 0) + 1 }));
      setDetail(null);
      // The list may be hours old, and a save sends the whole question.
      if (question) void refetch();
    };
    return { edit, columns: questionColumns({ onView: setDetail, onEdit: edit }) };
  }, [refetch]);

  /** As it was read last: others change questions too. */
  const newest = (row: ReinforcementQuestion | undefined) =>
    bank.data?.find(({ id }) => id === row?.id) ?? row;

  const rows = filterQuestions(bank.data ?? [], filters);

  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title="题库列表"
        description="管理 Review 复习可复用的结构化题目。"
        actions={
          <Button onClick={() => edit()}>
            <Plus aria-hidden />
            新增手动题
          </Button>
        }
      >
        <TemplateGeneratorPanel />
        <ReinforcementQuestionFilters
          filters={filters}
          onChange={setFilters}
          onChoice={() => void bank.refetch()}
        />
        {editing && (
          <ReinforcementQuestionEditor
            key={editing.opening}
            question={newest(editing.question)}
            onClose={() => setEditing(null)}
          />
        )}
        {detail && (
          <ReinforcementQuestionDetail
            key={detail.id}
            question={newest(detail) ?? detail}
            onClose={() => setDetail(null)}
          />
        )}
        <Loaded query={bank} failed={(error) => `题库加载失败：${errorFirst("未知错误")(error)}`}>
          {() => (
            <div className="[&_td]:text-xs [&_:is(td,th)]:px-1.5 max-md:[&_:is(td,th)]:static">
              <WorkedOffRows items={rows}>
                <DataTable
                  columns={columns}
                  rows={rows}
                  rowKey={rowKey}
                  selected={detail?.id ?? editing?.question?.id}
                  empty="暂无强化题"
                />
              </WorkedOffRows>
            </div>
          )}
        </Loaded>
      </Page>
    </ContentAdminFrame>
  );
}
