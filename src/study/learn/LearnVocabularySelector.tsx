import { useQuery } from "@tanstack/react-query";
import { BookMarked, BookOpen } from "lucide-react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import {
  learningStatesQuery,
  ownVocabulariesQuery,
  systemVocabulariesQuery,
} from "@/study/api/vocabularies";
import { SystemVocabularyList } from "@/study/library/SystemVocabularyList";
import { useEnrollment } from "@/study/library/useEnrollment";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { EmptyState } from "@/ui/EmptyState";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import type { VocabularyList } from "@/words/api/records";
import type { LearnSelection } from "./learnSelection";
import { orderOwnVocabularies } from "./vocabularyOrder";

interface LearnVocabularySelectorProps {
  onChoose: (selection: LearnSelection) => void;
}

/** The learner's vocabularies, ready to learn, and those of the library to join. */
export function LearnVocabularySelector({ onChoose }: LearnVocabularySelectorProps) {
  const { t } = useI18n();
  const email = useAuth().user?.email ?? "";
  const own = useQuery({ ...ownVocabulariesQuery(email), enabled: Boolean(email) });
  const states = useQuery({ ...learningStatesQuery(email), enabled: Boolean(email) });
  const system = useQuery(systemVocabulariesQuery());
  const enrollment = useEnrollment(({ copy }) => {
    toast.success(t("library.enrolledToast"));
    if (copy) onChoose(copy);
  });

  // The states only put the lists in order, which is no reason to keep anyone waiting.
  if (own.isPending || system.isPending) return <PageSpinner />;

  const ownLists = orderOwnVocabularies(own.data ?? [], states.data ?? []);
  const systemLists = system.data ?? [];
  const hasNothing =
    own.isSuccess && system.isSuccess && ownLists.length === 0 && systemLists.length === 0;

  return (
    <div className="flex flex-col gap-8">
      {hasNothing && <EmptyState icon={<BookOpen />} title={t("learn.selector.noSystemVocab")} />}
      <FailedLoads queries={[own, system]} />
      {ownLists.length > 0 && (
        <section>
          <SectionHead className="mb-3" title={t("learn.selector.ownedTitle")} />
          <ul className="grid grid-cols-1 gap-3 md:grid-cols-2 md:gap-4">
            {ownLists.map((list) => (
              <OwnVocabulary key={list.id} list={list} onChoose={onChoose} />
            ))}
          </ul>
        </section>
      )}
      {systemLists.length > 0 && (
        <section>
          <SectionHead className="mb-3" title={t("learn.selector.libraryTitle")} />
          <SystemVocabularyList
            lists={systemLists}
            enrollingId={enrollment.busyWith?.id ?? null}
            onEnroll={enrollment.run}
          />
        </section>
      )}
    </div>
  );
}

interface OwnVocabularyProps extends LearnVocabularySelectorProps {
  list: VocabularyList;
}

function OwnVocabulary({ list, onChoose }: OwnVocabularyProps) {
  const { t, tn } = useI18n();
  const wordCount = list.cached_word_count ?? 0;
  const name = list.name ?? "";

  return (
    <li
      className={cn(
        "flex flex-wrap items-center gap-3 rounded-2xl border p-4 shadow-sm",
        wordCount > 0 ? "border-primary/15 bg-secondary" : "border-border bg-muted opacity-60",
      )}
    >
      <BookMarked aria-hidden className="size-5 shrink-0 text-primary" />
      <div className="min-w-0 flex-1 basis-24">
        <h3 className="font-medium wrap-anywhere">{name}</h3>
        <p className="text-sm text-muted-foreground tabular-nums">
          {wordCount > 0
            ? tn("learn.selector.wordCount", wordCount)
            : t("learn.selector.noContent")}
        </p>
      </div>
      {wordCount > 0 && (
        <Button
          size="sm"
          // The first word comes at once, and a press on it would leave for its page.
          onClick={singly(
            () => onChoose({ vocabularyId: list.id, name, wordCount }),
            IMPATIENT_PRESS_MS,
          )}
        >
          {t("learn.selector.startLearning")}
        </Button>
      )}
    </li>
  );
}
