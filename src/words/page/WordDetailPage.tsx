import { useParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Page } from "@/ui/Page";
import { LoadedWord } from "../kit/LoadedWord";
import { BackButton } from "./BackButton";
import { WordDetail } from "./WordDetail";

export default function WordDetailPage() {
  const { id } = useParams();
  const { t } = useI18n();
  return (
    <Page>
      <LoadedWord wordId={id} notFound={t("wordDetail.notFound")}>
        {(word) => <WordDetail key={word.id} word={word} />}
      </LoadedWord>
      <BackButton />
    </Page>
  );
}
