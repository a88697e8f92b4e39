import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callForReport } from "@/api/serviceReply";

const report = {
  api: maybe({ service: "" }),
  connection: maybe({ database_name: "", schema_name: "" }),
  schema: maybe({ version: "", version_status: "", critical_tables: [{ table: "" }] }),
};

/** Every part of it may be missing; the flags are true or not there. */
export interface DatabaseReadinessReport {
  api?: (typeof report)["api"] & { ok?: boolean };
  connection?: (typeof report)["connection"] & { ok?: boolean };
  schema?: Omit<(typeof report)["schema"], "critical_tables"> & {
    ready?: boolean;
    critical_tables?: { table: string; exists?: boolean }[] | null;
  };
  counts?: Record<string, unknown> | null;
}

export const databaseReadinessQuery = () =>
  queryOptions({
    queryKey: ["database-readiness"],
    queryFn: async () =>
      (await callForReport(
        "databaseReadinessService",
        { action: "health" },
        report,
      )) as DatabaseReadinessReport,
    retry: false,
  });
