import { queryOptions, type QueryClient } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { maybe } from "@/api/readLike";
import { write } from "@/api/write";

const LIMIT = 500;

const importRow = {
  id: "",
  ...maybe({
    batch_id: "",
    batch_item_code: "",
    code: "",
    status: "",
    retry_count: 0,
    error_message: "",
    updated_at: "",
    updated_date: "",
  }),
};
export type ImportRecord = typeof importRow;

export const importRecordsQuery = () =>
  queryOptions({
    queryKey: ["questionImportRecords"],
    queryFn: () =>
      entityClient<ImportRecord>("QuestionImportQueue", importRow).list("-updated_at", LIMIT),
  });

const batchRecord = {
  id: "",
  ...maybe({
    batch_id: "",
    plan_name: "",
    batch_plan_name: "",
    import_status: "",
    status: "",
    queue_total: 0,
    queue_imported_count: 0,
    imported_count: 0,
    updated_at: "",
    updated_date: "",
  }),
};
export type BatchRecord = typeof batchRecord;

export const batchRecordsQuery = () =>
  queryOptions({
    queryKey: ["questionBatchRecords"],
    queryFn: () =>
      entityClient<BatchRecord>("QuestionBatch", batchRecord).list("-updated_at", LIMIT),
  });

const supplyRequest = {
  id: "",
  word_id: "",
  status: "",
  ...maybe({
    word_text: "",
    reason: "",
    available_question_count: 0,
    needed_question_count: 0,
    missing_question_count: 0,
    request_count: 0,
    final_rating: 0,
    last_requested_at: "",
    resolved_at: "",
    updated_at: "",
  }),
};
export type SupplyRequest = typeof supplyRequest;
export type SupplyRequestStatus = "pending" | "in_progress" | "resolved" | "ignored";

const supplyRequests = entityClient<SupplyRequest>("QuestionSupplyRequest", supplyRequest);

export const supplyRequestsQuery = () =>
  queryOptions({
    queryKey: ["questionSupplyRequests"],
    queryFn: () => supplyRequests.list("-last_requested_at", LIMIT),
  });

interface StatusChange {
  id: string;
  status: SupplyRequestStatus;
}

/** The list stays as it is but for this row, which may then leave the view. */
async function changeStatus({ id, status }: StatusChange, client: QueryClient) {
  const now = new Date().toISOString();
  const changes = { status, updated_at: now, ...(status === "resolved" && { resolved_at: now }) };
  await supplyRequests.update(id, changes);
  const { queryKey } = supplyRequestsQuery();
  client.setQueryData(queryKey, (rows) =>
    rows?.map((row) => (row.id === id ? { ...row, ...changes } : row)),
  );
  // A list that was asked for earlier would come without the change.
  if (client.isFetching({ queryKey }) > 0) void client.invalidateQueries({ queryKey });
}

export const supplyStatusWrite = write(changeStatus);
