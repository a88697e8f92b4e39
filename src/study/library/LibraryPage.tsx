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
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { PageHeader } from "@/ui/PageHeader";
import { PageSpinner } from "@/ui/Spinner";
import type { VocabularyList } from "@/words/api/records";
import { SystemVocabularyList } from "./SystemVocabularyList";
import { useEnrollment } from "./useEnrollment";

export default function LibraryPage() {
  const { t } = useI18n();
  const navigate = useNavigate();
  const { enrollingId, enroll, upsellDialog } = useEnrollment();

  const join = async (list: VocabularyList) => {
    const enrollment = await enroll(list);
    if (!enrollment) return;
    if (enrollment.copy) saveLearnSelection(enrollment.copy);
    toast.success(t("library.enrolledToast"));
    void navigate("/learn");
  };

  return (
    <div className="mx-auto max-w-3xl pt-safe-5 md:pt-10">
      <PageHeader title={t("nav.library")} description={t("library.subtitle")} />
      <Vocabularies enrollingId={enrollingId} onEnroll={(list) => void join(list)} />
      {upsellDialog}
    </div>
  );
}

interface VocabulariesProps {
  enrollingId: string | null;
  onEnroll: (list: VocabularyList) => void;
}

function Vocabularies(props: VocabulariesProps) {
  const { t } = useI18n();
  const vocabularies = useQuery(libraryVocabulariesQuery());

  if (vocabularies.isPending) return <PageSpinner />;
  if (!vocabularies.data) {
    return (
      <LoadErrorNotice onRetry={() => void vocabularies.refetch()}>
        {t("challengeResult.loadFailed")}
      </LoadErrorNotice>
    );
  }
  if (vocabularies.data.length === 0) return <EmptyLibrary />;
  return <SystemVocabularyList lists={vocabularies.data} {...props} />;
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
