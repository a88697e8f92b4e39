import { Component, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";

interface PageErrorBoundaryProps {
  /** A change of this value, such as the path, gives the content a new chance. */
  resetKey: string;
  children: ReactNode;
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
export class PageErrorBoundary extends Component<
  PageErrorBoundaryProps,
  { failedKey: string | null }
> {
  override state = { failedKey: null as string | null };

  override componentDidCatch(): void {
    this.setState({ failedKey: this.props.resetKey });
  }

  static getDerivedStateFromError() {
    return { failedKey: "" };
  }

  override render(): ReactNode {
    const { failedKey } = this.state;
    const failed = failedKey === "" || failedKey === this.props.resetKey;
    return failed ? <PageFailure /> : this.props.children;
  }
}
