import type { UseQueryResult } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import type { ReactNode } from "react";
import { ContentAdminFrame } from "@/admin/kit/ContentAdminFrame";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";

interface RecordsPageProps<Row> {
  title: string;
  description: string;
  query: UseQueryResult<Row[]>;
  columns: readonly Column<Row>[];
  /** Those of the loaded rows that are to be seen. */
  rows?: readonly Row[];
  empty: string;
  failed: string;
  /** Above the table. */
  filters?: ReactNode;
}

const rowKey = ({ id }: { id: string }) => id;

/** A plain list of the question bank, read when it opens and when somebody asks for it. */
export function RecordsPage<Row extends { id: string }>(props: RecordsPageProps<Row>) {
  const { title, description, query, columns, rows, empty, failed, filters } = props;
  return (
    <ContentAdminFrame>
      <Page
        width="full"
        title={title}
        description={description}
        actions={
          <Button variant="outline" busy={query.isFetching} onClick={() => void query.refetch()}>
            <RefreshCw aria-hidden />
            刷新
          </Button>
        }
      >
        {filters}
        {query.error && !query.isFetching && (
          <Alert variant="destructive" className="mb-4">
            {messageFirst(failed)(query.error)}
          </Alert>
        )}
        {/* What was read before stays in sight, also when reading it again has failed. */}
        {query.data ? (
          <WorkedOffRows items={rows ?? query.data}>
            <DataTable columns={columns} rows={rows ?? query.data} rowKey={rowKey} empty={empty} />
          </WorkedOffRows>
        ) : (
          query.isFetching && <PageSpinner />
        )}
      </Page>
    </ContentAdminFrame>
  );
}
