import { useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { errorFirst } from "@/admin/kit/errorText";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { Page } from "@/ui/Page";
import { Spinner } from "@/ui/Spinner";
import { databaseReadinessQuery, type DatabaseReadinessReport } from "../api/databaseReadiness";

interface ReadinessCardProps {
  title: string;
  ok: boolean;
  detail: string;
}

function ReadinessCard({ title, ok, detail }: ReadinessCardProps) {
  return (
    <Card>
      <CardContent className="space-y-1">
        <h2 className="text-sm font-medium text-muted-foreground">{title}</h2>
        <p className={cn("text-xl font-semibold", ok ? "text-success" : "text-destructive")}>
          {ok ? "Ready" : "Not ready"}
        </p>
        <p className="text-sm text-muted-foreground">{detail || "—"}</p>
      </CardContent>
    </Card>
  );
}

function Report({ report }: { report: DatabaseReadinessReport }) {
  const { api, connection, schema, counts } = report;
  const tables = schema?.critical_tables ?? [];
  return (
    <div className="space-y-5">
      <div className="grid gap-4 md:grid-cols-3">
        <ReadinessCard title="API health" ok={api?.ok === true} detail={api?.service ?? ""} />
        <ReadinessCard
          title="PostgreSQL connection"
          ok={connection?.ok === true}
          detail={`${connection?.database_name || "-"} / ${connection?.schema_name || "-"}`}
        />
        <ReadinessCard
          title="Schema"
          ok={schema?.ready === true}
          detail={schema?.version || schema?.version_status || "Unknown"}
        />
      </div>
      <Card>
        <CardContent className="space-y-4">
          <h2 className="text-lg font-semibold">Critical tables</h2>
          <ul className="grid grid-cols-2 gap-3 md:grid-cols-3 lg:grid-cols-4">
            {tables.map(({ table, exists }) => (
              <li key={table} className="rounded-lg border border-border p-3">
                <p className="truncate font-mono text-xs" title={table}>
                  {table}
                </p>
                <p className={cn("text-sm", exists ? "text-success" : "text-destructive")}>
                  {exists ? "present" : "missing"}
                </p>
                <p className="mt-1 text-2xl font-semibold tabular-nums">
                  {exists ? (Number(counts?.[table]) || 0).toLocaleString() : "—"}
                </p>
              </li>
            ))}
          </ul>
        </CardContent>
      </Card>
    </div>
  );
}

export default function AdminDatabaseReadinessPage() {
  const { data, error, isFetching, refetch } = useQuery(databaseReadinessQuery());
  return (
    <Page
      width="full"
      title="Local Database Readiness"
      description="PostgreSQL connection, schema presence, API health, and critical table counts."
      actions={
        <Button variant="outline" busy={isFetching} onClick={() => void refetch()}>
          <RefreshCw aria-hidden />
          Refresh
        </Button>
      }
    >
      {/* What was true at the last check says nothing once a check has failed. */}
      {error && !isFetching && (
        <Alert variant="destructive">
          {errorFirst("Local database readiness check failed")(error)}
        </Alert>
      )}
      {(!data || error) && isFetching && (
        <p className="flex items-center gap-2 text-muted-foreground">
          <Spinner className="size-4" />
          Checking local PostgreSQL…
        </p>
      )}
      {data && !error && <Report report={data} />}
    </Page>
  );
}
