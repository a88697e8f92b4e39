import { useQuery } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import type { ReactNode } from "react";
import { isWithheld } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import type { WordV2 } from "../api/records";
import { wordQuery } from "../api/wordService";

interface LoadedWordProps {
  wordId: string | undefined;
  /** Says that there is no such word. */
  notFound: string;
  children: (word: WordV2) => ReactNode;
}

/** The word of a page. One that does not exist reads unlike one that could not be loaded. */
export function LoadedWord({ wordId, notFound, children }: LoadedWordProps) {
  const { t } = useI18n();
  const missing = <EmptyState icon={<SearchX />} title={notFound} />;
  return (
    <Loaded
      query={useQuery(wordQuery(wordId))}
      empty={missing}
      failed={(error) => (isWithheld(error) ? missing : t("challengeResult.loadFailed"))}
    >
      {children}
    </Loaded>
  );
}
