import { ChevronRight, Search } from "lucide-react";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Card } from "@/ui/Card";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Pager } from "@/ui/Pager";
import { SearchInput } from "@/ui/SearchInput";
import { Skeleton } from "@/ui/Skeleton";
import type { WordV2 } from "@/words/api/records";
import type { VocabularyWordPage } from "./useVocabularyWordPage";

interface VocabularyWordListProps {
  page: VocabularyWordPage;
  searchPlaceholder: string;
  /** Shown in place of the words when the list has none. */
  emptyState: ReactNode;
}

/** Search box, word rows and pager of a vocabulary or wordbook. */
export function VocabularyWordList({
  page,
  searchPlaceholder,
  emptyState,
}: VocabularyWordListProps) {
  const { t } = useI18n();
  const searching = page.search !== "";
  // A page beyond the last one is empty, but there must be a way back from it.
  const showPager = !searching && (Boolean(page.words.data?.length) || page.page > 0);

  return (
    <div className="flex flex-col gap-4">
      <SearchInput
        restMs={0}
        value={page.search}
        onSearch={page.setSearch}
        placeholder={searchPlaceholder}
      />
      <Loaded
        query={page.words}
        waiting={<WordRowPlaces />}
        empty={
          searching ? (
            <EmptyState icon={<Search />} title={t("library.noMatchingWords")} />
          ) : (
            emptyState
          )
        }
      >
        {(words) => (
          <Card className="gap-0 overflow-hidden py-0 md:py-0">
            <ul className="divide-y divide-border">
              {words.map((word) => (
                <li key={word.id}>
                  <WordRow word={word} onOpen={() => page.keepForDetails(word)} />
                </li>
              ))}
            </ul>
          </Card>
        )}
      </Loaded>
      {showPager && (
        <Pager
          previousLabel={t("library.previousPage")}
          nextLabel={t("library.nextPage")}
          indicator={t("library.pageIndicator", { page: page.page + 1 })}
          canPrevious={page.page > 0}
          canNext={page.hasNextPage}
          onPrevious={() => page.setPage(page.page - 1)}
          onNext={() => page.setPage(page.page + 1)}
        />
      )}
    </div>
  );
}

function WordRow({ word, onOpen }: { word: WordV2; onOpen: () => void }) {
  const { tn } = useI18n();
  const stars = word.collins ?? 0;
  return (
    <Link
      to={`/words/${encodeURIComponent(word.id)}`}
      onClick={onOpen}
      className="flex min-h-13 items-center gap-3 px-4 py-2.5 transition-colors hover:bg-accent md:px-5"
    >
      <span className="min-w-0 truncate font-word text-lg font-medium">{word.word}</span>
      {word.phonetic && (
        <span className="hidden truncate text-sm text-muted-foreground sm:inline">
          {word.phonetic}
        </span>
      )}
      <span className="flex-1" />
      {stars > 0 && (
        <span className="shrink-0 text-sm text-warning tabular-nums">
          {tn("library.collinsStars", stars)}
        </span>
      )}
      <ChevronRight aria-hidden className="size-4 shrink-0 text-muted-foreground" />
    </Link>
  );
}

const PLACES = ["w-24", "w-32", "w-20", "w-28", "w-36", "w-24", "w-28", "w-20"];

function WordRowPlaces() {
  const { t } = useI18n();
  return (
    <Card className="animate-late-in gap-0 py-0 md:py-0">
      <output className="sr-only">{t("common.loading")}</output>
      {PLACES.map((width, index) => (
        <div
          key={`${width}${index}`}
          aria-hidden
          className="flex min-h-13 items-center border-t border-border px-4 first-of-type:border-t-0 md:px-5"
        >
          <Skeleton className={width} />
        </div>
      ))}
    </Card>
  );
}
