import { errorFirst } from "@/admin/kit/errorText";
import { isHalfTyped, LAST_DAY } from "@/admin/kit/unlessBadInput";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { useDraft } from "@/ui/useDraft";
import { resellerExpiryLastDay, resellerExpiryWrite, type ResellerAccount } from "../api/resellers";

export function ResellerExpiryCell({ user_email, expires_at }: ResellerAccount) {
  const stored = resellerExpiryLastDay(expires_at);
  const draft = useDraft({ day: stored });
  const { day } = draft.value;
  const saving = useAction(resellerExpiryWrite, {
    done: (_reply, sent) => (sent.expires_at ? `有效期至 ${sent.expires_at}` : "已取消有效期限制"),
    failed: errorFirst("保存失败"),
    onDone: (_reply, sent) => draft.markSaved({ day: sent.expires_at ?? "" }),
    onFailed: () => {
      draft.reset();
      return false;
    },
  });
  const save = (value: string) => {
    // Kept as a change, the day would take back the next one that a colleague stores.
    if (value === stored) return draft.reset();
    draft.change({ day: value });
    return saving.run({ user_email, expires_at: value || null });
  };
  return (
    <span className="flex items-center gap-1">
      <Input
        type="date"
        max={LAST_DAY}
        title="有效期至（含当日）；留空表示不限期"
        aria-label={`有效期至：${user_email}`}
        className="h-9 w-38 md:h-9"
        disabled={saving.busy}
        value={day}
        onChange={({ target }) => draft.change({ day: target.value })}
        onBlur={({ target }) => {
          // It would take the limit away, or end the reseller at once.
          if (isHalfTyped(target)) {
            target.value = stored;
            draft.reset();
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
