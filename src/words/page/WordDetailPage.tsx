import { useQuery } from "@tanstack/react-query";
import { useParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { PageSpinner } from "@/ui/Spinner";
import { wordQuery } from "../api/wordService";
import { MissingWord } from "../kit/MissingWord";
import { BackButton } from "./BackButton";
import { WordDetail } from "./WordDetail";

export default function WordDetailPage() {
  const { id } = useParams();
  const { t } = useI18n();
  const query = useQuery(wordQuery(id));
  const word = query.data;

  if (query.isPending) return <PageSpinner />;
  return (
    <div className="mx-auto max-w-3xl space-y-4 pt-safe-4 pb-14 md:space-y-5 md:pt-8 md:pb-0">
      {word ? (
        <WordDetail key={word.id} word={word} />
      ) : (
        <MissingWord query={query} notFound={t("wordDetail.notFound")} />
      )}
      <BackButton />
    </div>
  );
}
