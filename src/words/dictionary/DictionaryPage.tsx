import { useIsFetching } from "@tanstack/react-query";
import { BookOpenText, Plus, Search } from "lucide-react";
import { memo, Suspense, useEffect, useRef, useState, type FormEvent } from "react";
import { useLocation, useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole } from "@/session/roles";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { lazyPart } from "@/ui/lazyPart";
import { Page } from "@/ui/Page";
import { SearchInput } from "@/ui/SearchInput";
import { Spinner } from "@/ui/Spinner";
import { DICTIONARY_SEARCH_PREFIX } from "../api/dictionarySearch";
import { SearchResults } from "./SearchResults";
import { useMatches } from "./useMatches";

const AddWordDialog = lazyPart(async () => (await import("./AddWordDialog")).AddWordDialog);

/** What was typed, by the page's place in the history, so that "back" finds the matches again. */
const typedTexts = new Map<string, string>();
/** For the way back from a word's page, which makes a new place. */
let lastText = "";

export default function DictionaryPage() {
  const { t } = useI18n();
  const { key, state } = useLocation();
  const [query, setQuery] = useState(
    () => typedTexts.get(key) ?? (state === "last search" ? lastText : ""),
  );
  const results = useRef<HTMLDivElement>(null);
  const addWord = useAddWordDialog();
  useEffect(() => {
    typedTexts.set(key, query);
    lastText = query;
  }, [key, query]);

  const search = (text: string) => {
    // The field follows down the list, but the next matches are read from the top.
    if (window.scrollY > 0) window.scrollTo(0, 0);
    setQuery(text);
  };
  const goToResults = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    const typed = event.currentTarget.querySelector("input")?.value.trim();
    const list = results.current;
    if (!typed || !list) return;
    // While its rows belong to an earlier text, Enter pressed again must not open one of them.
    const isBehind = typed !== query || list.querySelector("ul[aria-busy=true]");
    const firstRow = isBehind ? null : list.querySelector<HTMLElement>("a, button");
    // Also puts the phone's keyboard away, which hides half of the list.
    (firstRow ?? list).focus({ preventScroll: !firstRow });
  };

  return (
    <Page
      title={t("dictionary.title")}
      description={query ? <ResultCount query={query} /> : t("dictionary.searchPrompt")}
      actions={
        addWord.allowed && (
          <Button variant="outline" onClick={() => addWord.show("")}>
            <Plus aria-hidden />
            {t("dictionary.addWord")}
          </Button>
        )
      }
    >
      <search className="sticky top-0 z-10 -mx-4 -mt-3 block bg-background px-4 pt-safe-2 pb-3 md:top-16 md:mx-0 md:px-0">
        <form onSubmit={goToResults}>
          <SearchInput
            icon={<SearchIcon />}
            placeholder={t("dictionary.searchPlaceholder")}
            value={query}
            onSearch={search}
            // After "back" the learner reads on in the matches; a keyboard would cover them.
            // oxlint-disable-next-line jsx-a11y/no-autofocus
            autoFocus={!query}
            className="[&_input]:h-14 [&_input]:rounded-2xl [&_input]:pl-13 [&_input]:text-lg [&_input]:shadow-md [&>span]:w-14 [&>span_svg]:size-5.5"
          />
        </form>
      </search>
      <div ref={results} tabIndex={-1} className="outline-none">
        {query ? (
          <SearchResults query={query} />
        ) : (
          <EmptyState icon={<BookOpenText />} title={t("dictionary.emptyState")} />
        )}
      </div>
      {addWord.dialog}
    </Page>
  );
}

const ResultCount = memo(function ResultCount({ query }: { query: string }) {
  const { t, tn } = useI18n();
  const { data, isError } = useMatches(query);
  // A failed search has found out nothing, not even that there is nothing.
  if (isError && !data) return t("dictionary.searchPrompt");
  // Nor has one that is under way. Its line keeps its height.
  return <output>{data ? tn("dictionary.resultCount", data.total) : "\u00A0"}</output>;
});

function SearchIcon() {
  const searching = useIsFetching({ queryKey: DICTIONARY_SEARCH_PREFIX }) > 0;
  return searching ? <Spinner className="text-primary" /> : <Search />;
}

/** The administrators' dialog; an address with "?add=<word>" opens it with that word. */
function useAddWordDialog() {
  const allowed = hasAdminRole(useAuth().user);
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const [state, setState] = useState({ loaded: false, open: false, initialWord: "" });
  const show = (initialWord: string) => setState({ loaded: true, open: true, initialWord });

  const requested = new URLSearchParams(search).get("add");
  const [seenRequest, setSeenRequest] = useState<string | null>(null);
  if (requested !== seenRequest) {
    setSeenRequest(requested);
    if (requested && allowed) show(requested);
  }
  useEffect(() => {
    // Dropped for everyone, so that going back or reloading does not ask again.
    if (requested !== null) void navigate(pathname, { replace: true });
  }, [requested, pathname, navigate]);

  return {
    allowed,
    show,
    // Stays mounted while closed, since it keeps what was typed.
    dialog: allowed && state.loaded && (
      <Suspense>
        <AddWordDialog
          open={state.open}
          onOpenChange={(open) => setState((current) => ({ ...current, open }))}
          initialWord={state.initialWord}
        />
      </Suspense>
    ),
  };
}
