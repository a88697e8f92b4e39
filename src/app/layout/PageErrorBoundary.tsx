import { Component, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";

interface PageErrorBoundaryProps {
  /** A change of this value, such as the path, gives the content a new chance. */
  resetKey: string;
  children: ReactNode;
}

/** React reports a failure without the properties; the next step fills in the key. */
const JUST_FAILED = "";

interface PageErrorBoundaryState {
  failedKey: string | null;
}

function PageFailure() {
  const { t } = useI18n();
  return (
    <div className="mx-auto max-w-md p-6">
      {/* Code that failed to load is fetched again only by a new page load. */}
      <LoadErrorNotice onRetry={() => window.location.reload()}>
        {t("challengeResult.loadFailed")}
      </LoadErrorNotice>
    </div>
  );
}

/** Keeps a page that crashed, or whose code did not arrive, from blanking the whole application. */
export class PageErrorBoundary extends Component<PageErrorBoundaryProps, PageErrorBoundaryState> {
  override state: PageErrorBoundaryState = { failedKey: null };

  static getDerivedStateFromError(): PageErrorBoundaryState {
    return { failedKey: JUST_FAILED };
  }

  static getDerivedStateFromProps(
    { resetKey }: PageErrorBoundaryProps,
    { failedKey }: PageErrorBoundaryState,
  ): PageErrorBoundaryState {
    const isFailed = failedKey === JUST_FAILED || failedKey === resetKey;
    return { failedKey: isFailed ? resetKey : null };
  }

  override render(): ReactNode {
    return this.state.failedKey === null ? this.props.children : <PageFailure />;
  }
}
