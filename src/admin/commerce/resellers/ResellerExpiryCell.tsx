import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { isHalfTyped } from "@/admin/kit/unlessBadInput";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { resellerExpiryLastDay, resellerExpiryWrite, type ResellerAccount } from "../api/resellers";

export function ResellerExpiryCell({ user_email, expires_at }: ResellerAccount) {
  const stored = resellerExpiryLastDay(expires_at);
  const [day, setDay] = useState(stored);
  const [shown, setShown] = useState(stored);
  if (stored !== shown) {
    setShown(stored);
    setDay(stored);
  }
  const saving = useAction(resellerExpiryWrite, {
    done: (_reply, sent) => (sent.expires_at ? `有效期至 ${sent.expires_at}` : "已取消有效期限制"),
    failed: errorFirst("保存失败"),
    onFailed: () => {
      setDay(stored);
      return false;
    },
  });
  const save = (value: string) => {
    setDay(value);
    if (value !== stored) saving.run({ user_email, expires_at: value || null });
  };
  return (
    <span className="flex items-center gap-1">
      <Input
        type="date"
        title="有效期至（含当日）；留空表示不限期"
        aria-label={`有效期至：${user_email}`}
        className="h-9 w-38 md:h-9"
        disabled={saving.busy}
        value={day}
        onChange={({ target }) => setDay(target.value)}
        onBlur={({ target }) => {
          // It would take the limit away, or end the reseller at once.
          if (isHalfTyped(target)) {
            target.value = stored;
            setDay(stored);
          } else save(day);
        }}
      />
      {day && (
        <Button
          variant="ghost"
          size="sm"
          disabled={saving.busy}
          // The field keeps the focus: leaving it would save the day that is to be cleared.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => save("")}
        >
          清除
        </Button>
      )}
    </span>
  );
}
