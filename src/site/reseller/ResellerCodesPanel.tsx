/*
 * Lists the reseller's codes, narrowed by a status filter, and opens a dialog for delivering or
 * viewing one of them. The filter goes into the query, so another choice asks for another list.
 * The column definitions carry callbacks that store the pressed code, and that state decides which
 * dialog is mounted. Closing either dialog clears the state.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import {
  RESELLER_CODE_STATUSES,
  resellerCodesQuery,
  type ResellerCode,
} from "../api/resellerConsole";
import { codeColumns } from "./codeColumns";
import { DeliverCodeDialog } from "./DeliverCodeDialog";
import { RecordsSkeleton } from "./RecordsSkeleton";
import { RecordTable } from "./RecordTable";
import { ResellerCodeDialog } from "./ResellerCodeDialog";

/** The code that a dialog is about. */
type Chosen = { toDeliver: ResellerCode } | { toView: ResellerCode } | null;

export function ResellerCodesPanel({ canEmailDelivery }: { canEmailDelivery: boolean }) {
  const { t } = useI18n();
  // "all" is the value of the first option and goes to the query unchanged, like any status.
  const [filter, setFilter] = useState("all");
  // One state for both dialogs, so they can't be open together; the key inside tells which one is
  // meant.
  const [chosen, setChosen] = useState<Chosen>(null);
  const codes = useQuery(resellerCodesQuery(filter));
  const close = () => setChosen(null);

  // The rows of RecordTable are memoized on this list. Without useMemo, opening or closing a
  // dialog would draw them all again. React keeps setChosen the same between renders, so it need
  // not be a dependency.
  const columns = useMemo(
    () =>
      codeColumns(t, {
        canEmailDelivery,
        onDeliver: (code) => setChosen({ toDeliver: code }),
        onView: (code) => setChosen({ toView: code }),
      }),
    [t, canEmailDelivery],
  );
  // The labels are worked out from the list of statuses, so a status added there appears in the
  // filter but also needs its own text.
  const statuses = RESELLER_CODE_STATUSES.map((status) => ({
    value: status,
    label: t(composedKey("resellerConsole.codeStatus.", status)),
  }));

  return (
    <section className="flex flex-col gap-3">
      <SectionHead
        className="items-center"
        title={t("resellerConsole.codes.title")}
        actions={
          <Select
            className="w-40 shrink-0"
            aria-label={t("resellerConsole.codes.columns.status")}
            options={[{ value: "all", label: t("resellerConsole.codes.statusAll") }, ...statuses]}
            value={filter}
            onValueChange={setFilter}
          />
        }
      />
      <Loaded query={codes} waiting={<RecordsSkeleton />}>
        {(rows) => (
          <RecordTable columns={columns} rows={rows} empty={t("resellerConsole.codes.empty")} />
        )}
      </Loaded>
      {chosen && "toDeliver" in chosen && (
        <DeliverCodeDialog
          code={chosen.toDeliver}
          canEmailDelivery={canEmailDelivery}
          onClose={close}
        />
      )}
      {chosen && "toView" in chosen && <ResellerCodeDialog code={chosen.toView} onClose={close} />}
    </section>
  );
}
