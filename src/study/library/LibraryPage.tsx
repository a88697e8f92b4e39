import { useQuery } from "@tanstack/react-query";
import { Library } from "lucide-react";
import { Link, useNavigate } from "react-router";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { libraryVocabulariesQuery } from "@/study/api/vocabularies";
import { saveLearnSelection } from "@/study/learn/learnSelection";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SystemVocabularyList } from "./SystemVocabularyList";
import { useEnrollment } from "./useEnrollment";

export default function LibraryPage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const enrollment = useEnrollment(({ copy }) => {
    if (copy) saveLearnSelection(copy);
    toast.success(t("library.enrolledToast"));
    void navigate("/learn");
  });

  return (
    <Page title={t("nav.library")} description={t("library.subtitle")}>
      <Loaded query={useQuery(libraryVocabulariesQuery())} empty={<EmptyLibrary />}>
        {(lists) => (
          <SystemVocabularyList
            lists={lists}
            enrollingId={enrollment.busyWith?.id ?? null}
            onEnroll={enrollment.run}
          />
        )}
      </Loaded>
    </Page>
  );
}

function EmptyLibrary() {
  const { t } = useI18n();
  const isAdmin = useAuth().user?.role === "admin";
  return (
    <EmptyState
      icon={<Library />}
      title={t("library.noSystemVocab")}
      description={isAdmin && t("library.emptyAdminHint")}
      action={
        isAdmin && (
          <Button asChild>
            <Link to="/admin/vocabularies">{t("nav.admin.vocabularies")}</Link>
          </Button>
        )
      }
    />
  );
}
