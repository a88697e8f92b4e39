import { messageThenError } from "@/admin/kit/errorText";
import { Alert } from "@/ui/Alert";

interface EmailActionUnavailableAlertProps {
  /** The backend's name of what it could not do. */
  action: string;
  error: unknown;
}

export function EmailActionUnavailableAlert({ action, error }: EmailActionUnavailableAlertProps) {
  const reason = messageThenError("后端尚未提供该 action，或请求失败。")(error);
  return (
    <Alert variant="destructive" title={`${action} 暂不可用`}>
      {`${reason}。前端已按 adminEmailService 契约接好，服务器端补齐后无需更改页面。`}
    </Alert>
  );
}
