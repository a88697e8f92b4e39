import { SearchX } from "lucide-react";
import { memo, useDeferredValue, useEffect, useMemo, useRef, useState } from "react";
import { Link, useNavigate } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Card } from "@/ui/Card";
import { cn } from "@/ui/cn";
import { EmptyState } from "@/ui/EmptyState";
import { withData } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import { PageSpinner, Spinner } from "@/ui/Spinner";
import {
  getSearchResultKey,
  getSearchRowSummary,
  wordPromotionWrite,
  type DictionarySearchResult,
  type DictionarySearchRow,
} from "../api/dictionarySearch";
import { useMatches } from "./useMatches";

const FIRST_ROWS = 12;
const FRAME_MS = 50;

/**
 * About one screen of rows first, the rest a moment later: drawing all at once holds up a key.
 * Matches that are there from the start, as after "back", are drawn at once.
 */
function useRowsInSteps(matches: DictionarySearchResult | undefined) {
  const query = matches?.query;
  const rows = matches?.results;
  const [drawnQuery, setDrawnQuery] = useState(query);
  useEffect(() => {
    const timer = setTimeout(() => setDrawnQuery(query), FRAME_MS);
    return () => clearTimeout(timer);
  }, [query]);
  const complete = drawnQuery === query;
  return useMemo(() => (complete ? rows : rows?.slice(0, FIRST_ROWS)), [complete, rows]);
}

/** Not drawn again by each key that is typed. */
export const SearchResults = memo(function SearchResults({ query }: { query: string }) {
  const { t } = useI18n();
  const search = useMatches(query);
  // Typing goes before drawing up to thirty rows.
  const drawn = useDeferredValue(search.data);
  const rows = useRowsInSteps(drawn);
  const navigate = useNavigate();
  const promotion = useAction(wordPromotionWrite, {
    failed: t("challengeResult.loadFailed"),
    onDone: ({ id }) => {
      if (id) void navigate(`/dictionary/${encodeURIComponent(id)}`);
      else toast.error(t("challengeResult.loadFailed"));
    },
  });

  useEffect(() => {
    // The page of a word is on its way while the learner still reads the matches.
    import("./DictionaryDetailPage").catch(() => undefined);
  }, []);

  return (
    <Loaded
      query={withData(search, rows)}
      waiting={<PageSpinner className="min-h-0 py-16" />}
      failed={(error) => readableMessage(error, t("dictionary.searchError"))}
      empty={<EmptyState icon={<SearchX />} title={t("dictionary.noResults")} />}
    >
      {(found) => (
        <ResultList
          text={drawn?.query}
          rows={found}
          stale={search.isPlaceholderData || drawn !== search.data}
          promotingWord={promotion.busyWith?.word ?? null}
          onOpenExtra={promotion.run}
        />
      )}
    </Loaded>
  );
});

interface ResultListProps {
  /** What the rows match. */
  text: string | undefined;
  rows: DictionarySearchRow[];
  /** The rows belong to the text before this one. */
  stale: boolean;
  promotingWord: string | null;
  onOpenExtra: (row: DictionarySearchRow) => void;
}

const ResultList = memo(function ResultList(props: ResultListProps) {
  const { text, rows, stale, promotingWord, onOpenExtra } = props;
  const list = useRef<HTMLUListElement>(null);

  // Enter was pressed before these matches were there, and the focus waits where they come. More rows of
  // the text before are none of them.
  useEffect(() => {
    if (stale || !list.current?.closest(":focus")) return;
    list.current.querySelector<HTMLElement>("a, button")?.focus({ preventScroll: true });
  }, [text, stale]);

  return (
    <Card
      className={cn("gap-0 overflow-hidden py-0 transition-opacity md:py-0", stale && "opacity-60")}
    >
      <ul ref={list} className="divide-y divide-border" aria-busy={stale}>
        {rows.map((row) => (
          <li key={getSearchResultKey(row)}>
            <ResultRow row={row} promoting={row.word === promotingWord} onOpenExtra={onOpenExtra} />
          </li>
        ))}
      </ul>
    </Card>
  );
});

interface ResultRowProps {
  row: DictionarySearchRow;
  promoting: boolean;
  onOpenExtra: (row: DictionarySearchRow) => void;
}

const rowStyle =
  "block w-full px-4 py-3 text-left transition-colors hover:bg-accent focus-visible:-outline-offset-2 active:bg-accent md:px-5";

const ResultRow = memo(function ResultRow(props: ResultRowProps) {
  const { row, promoting, onOpenExtra } = props;
  const { t } = useI18n();
  const summary = getSearchRowSummary(row);
  const content = (
    <>
      <b className="mr-2.5 font-word text-xl font-bold">{row.word}</b>
      {row.phonetic && (
        <span className="mr-2.5 font-mono text-sm text-muted-foreground">{row.phonetic}</span>
      )}
      {row._tier === "extra" && (
        <Badge className="align-[0.2em]">
          {promoting ? <Spinner className="size-3" /> : t("dictionary.extendedDictionary")}
        </Badge>
      )}
      {summary && <span className="block truncate text-muted-foreground">{summary}</span>}
    </>
  );
  // A word has an address of its own, an entry of the extended dictionary gets one when opened.
  return row._tier === "primary" ? (
    <Link to={`/dictionary/${encodeURIComponent(row.id)}`} className={rowStyle}>
      {content}
    </Link>
  ) : (
    <button
      type="button"
      onClick={() => onOpenExtra(row)}
      aria-busy={promoting}
      className={rowStyle}
    >
      {content}
    </button>
  );
});
