/*
 * Tells that a backend action failed, with the error's own message or a general reason when it has
 * none, and offers a retry button if the caller passes onRetry.
 */
import { messageFirst } from "@/admin/kit/errorText";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";

interface EmailActionUnavailableAlertProps {
  /** The backend's name of what it could not do. */
  action: string;
  /**
   * Whatever was thrown, in any shape; messageFirst turns it into a text.
   */
  error: unknown;
  onRetry?: () => unknown;
}

export function EmailActionUnavailableAlert(props: EmailActionUnavailableAlertProps) {
  const { action, error, onRetry } = props;
  const reason = messageFirst("后端尚未提供该 action，或请求失败。")(error);
  return (
    <Alert
      variant="destructive"
      title={`${action} 暂不可用`}
      action={
        onRetry && (
          <Button variant="outline" size="sm" onClick={() => void onRetry()}>
            重试
          </Button>
        )
      }
    >
      {`${reason}。前端已按 adminEmailService 契约接好，服务器端补齐后无需更改页面。`}
    </Alert>
  );
}
