import { BookMarked, Globe, GraduationCap } from "lucide-react";
import { Link, useParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Parts } from "@/ui/ErrorBoundary";
import { Page } from "@/ui/Page";
import type { WordV2 } from "../api/records";
import { LoadedWord } from "../kit/LoadedWord";
import { DictionarySourceSection } from "./DictionarySourceSection";
import { DictionaryWordHeader } from "./DictionaryWordHeader";
import { EcdictSection } from "./EcdictSection";
import { JumpSearch } from "./JumpSearch";
import { LearningSensesSection } from "./LearningSensesSection";
import { WordsApiSection } from "./WordsApiSection";

export default function DictionaryDetailPage() {
  const { t } = useI18n();
  const { id } = useParams();
  return (
    <Page width="wide">
      <JumpSearch />
      <LoadedWord wordId={id} notFound={t("dictionaryDetail.wordNotFound")}>
        {(word) => <WordSources key={word.id} word={word} />}
      </LoadedWord>
    </Page>
  );
}

const anchors = [
  { id: "quillmere-senses", label: "dictionaryDetail.tabs.quillmereSenses", variant: "secondary" },
  { id: "ecdict-data", label: "dictionaryDetail.tabs.ecdict", variant: "outline" },
  { id: "wordsapi-data", label: "dictionaryDetail.tabs.wordsapi", variant: "outline" },
] as const;

function WordSources({ word }: { word: WordV2 }) {
  const { t } = useI18n();
  return (
    <Parts>
      <DictionaryWordHeader word={word} />
      <nav className="flex flex-wrap gap-2">
        {anchors.map(({ id, label, variant }) => (
          <Button key={id} asChild variant={variant} size="sm">
            <Link
              to={`#${id}`}
              replace
              onClick={() => document.getElementById(id)?.scrollIntoView()}
            >
              {t(label)}
            </Link>
          </Button>
        ))}
      </nav>
      <DictionarySourceSection
        id="quillmere-senses"
        icon={<GraduationCap />}
        source="QuillMere"
        title={t("dictionaryDetail.sections.quillmereSenses.title")}
        description={t("dictionaryDetail.sections.quillmereSenses.description")}
      >
        <LearningSensesSection word={word} />
      </DictionarySourceSection>
      <DictionarySourceSection
        id="ecdict-data"
        icon={<BookMarked />}
        source="ECDICT"
        title={t("dictionaryDetail.sections.ecdict.title")}
        description={t("dictionaryDetail.sections.ecdict.description")}
      >
        <EcdictSection word={word} />
      </DictionarySourceSection>
      <DictionarySourceSection
        id="wordsapi-data"
        icon={<Globe />}
        source="WordsAPI"
        title={t("dictionaryDetail.sections.wordsapi.title")}
        description={t("dictionaryDetail.sections.wordsapi.description")}
      >
        <WordsApiSection word={word.word ?? ""} />
      </DictionarySourceSection>
    </Parts>
  );
}
