import { Children, Component, type ReactNode } from "react";
import { useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { LoadErrorNotice } from "./LoadErrorNotice";

interface ErrorBoundaryProps {
  /** The place of the notice. */
  className?: string;
  children: ReactNode;
}

interface BoundaryProps extends ErrorBoundaryProps {
  path: string;
}

/** React reports a failure without the properties; the next step fills in the path. */
const JUST_FAILED = "";

interface BoundaryState {
  failedPath: string | null;
}

function Failure({ className }: { className: string | undefined }) {
  const { t } = useI18n();
  return (
    <div className={className}>
      {/* Code that failed to load is fetched again only by a new page load. */}
      <LoadErrorNotice onRetry={() => window.location.reload()}>
        {t("challengeResult.loadFailed")}
      </LoadErrorNotice>
    </div>
  );
}

class Boundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = { failedPath: null };

  static getDerivedStateFromError(): BoundaryState {
    return { failedPath: JUST_FAILED };
  }

  static getDerivedStateFromProps(
    { path }: BoundaryProps,
    { failedPath }: BoundaryState,
  ): BoundaryState {
    const isFailed = failedPath === JUST_FAILED || failedPath === path;
    return { failedPath: isFailed ? path : null };
  }

  override render(): ReactNode {
    const { className, children } = this.props;
    return this.state.failedPath === null ? children : <Failure className={className} />;
  }
}

/**
 * Keeps what crashed, or whose code did not arrive, from blanking what stands around it. Another
 * path gives it a new chance.
 */
export const ErrorBoundary = (props: ErrorBoundaryProps) => (
  <Boundary path={useLocation().pathname} {...props} />
);

/** The parts of a page: one that breaks says so in its own place, and the others stay. */
export const Parts = ({ children }: { children: ReactNode }) =>
  Children.map(children, (part) => part && <ErrorBoundary>{part}</ErrorBoundary>);
