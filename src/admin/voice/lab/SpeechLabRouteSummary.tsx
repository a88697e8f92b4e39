/*
 * Shows one table row for each route rated within a sample, with its average scores and how often
 * it was preferred. The component queries by sampleId and passes the result through Loaded, which
 * chooses between spinner, failure text, empty text and table. Columns are fixed at module level,
 * and the ones for single criteria come from the rating form's own list.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { Loaded } from "@/ui/Loaded";
import { Spinner } from "@/ui/Spinner";
import { routeSummaryQuery, type SpeechLabRouteSummaryRow } from "../api/speechLab";
import { providerLabel, variantLabel } from "./route";
import { SPEECH_LAB_RATING_CRITERIA } from "./SpeechLabRatingForm";

/**
 * Only null and undefined become the dash: a true 0 still reads "0.0", and 3.75 reads "3.8".
 */
const average = (value: number | null | undefined) => value?.toFixed(1) ?? "—";

const COLUMNS: readonly Column<SpeechLabRouteSummaryRow>[] = [
  {
    title: "路线",
    cell: ({ provider_adapter, voice_family }) => providerLabel(provider_adapter, voice_family),
  },
  { title: "Voice", cell: ({ voice }) => voice },
  { title: "变体", cell: ({ variant }) => variantLabel(variant) },
  { title: "段数", align: "right", cell: ({ takes }) => takes },
  { title: "评分数", align: "right", cell: ({ ratings }) => ratings },
  {
    title: "总分",
    align: "right",
    cell: ({ avg_total }) => <strong>{average(avg_total)}</strong>,
  },
  ...SPEECH_LAB_RATING_CRITERIA.map(({ key, short }): Column<SpeechLabRouteSummaryRow> => ({
    title: short,
    align: "right",
    // The field name is built from the criterion's key, so every key in SPEECH_LAB_RATING_CRITERIA
    // needs a matching avg_ field on the row.
    cell: (row) => average(row[`avg_${key}`]),
  })),
  { title: "更喜欢", align: "right", cell: ({ preferred_count }) => preferred_count },
];

/**
 * The four parts together identify a row. A null part joins as an empty string but keeps its
 * comma, so the other parts stay in place.
 */
const rowKey = (row: SpeechLabRouteSummaryRow) =>
  [row.provider_adapter, row.voice_family, row.voice, row.variant].join();

export function SpeechLabRouteSummary({ sampleId }: { sampleId: string }) {
  const summary = useQuery(routeSummaryQuery(sampleId));
  return (
    <Loaded
      query={summary}
      waiting={<Spinner />}
      failed="加载失败"
      empty={
        <p className="text-sm text-muted-foreground">
          还没有评分。只有已评分的路线会出现在这里——未评分的不显示，避免用排除法反推盲评项。
        </p>
      }
    >
      {(routes) => <DataTable columns={COLUMNS} rows={routes} rowKey={rowKey} />}
    </Loaded>
  );
}
