import { Check, Pencil, X } from "lucide-react";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { isComposing } from "@/ui/isComposing";
import type { AdminUserRecord } from "../api/users";
import { useUserChange } from "./useUserChange";

export function UserNameCell({ user }: { user: AdminUserRecord }) {
  const name = user.full_name ?? "";
  /** Null while it is only shown. */
  const [typed, setTyped] = useState<string | null>(null);
  const save = useUserChange({
    failed: errorFirst("保存失败"),
    onReread: () => setTyped(null),
  });
  if (typed === null) {
    return (
      <button
        type="button"
        aria-label={`${name || "未设置"}：修改 ${user.user_email} 的姓名`}
        onClick={() => setTyped(name)}
        className="group flex items-center gap-1.5"
      >
        {name ? (
          // Anyone may call himself anything, and the other columns are to stay in sight.
          <span title={name} className="max-w-40 truncate">
            {name}
          </span>
        ) : (
          <span className="text-muted-foreground italic">未设置</span>
        )}
        <Pencil
          aria-hidden
          className="size-3.5 text-muted-foreground opacity-0 group-hover:opacity-100 group-focus-visible:opacity-100"
        />
      </button>
    );
  }
  return (
    <form
      className="flex items-center gap-1"
      onSubmit={(event) => {
        event.preventDefault();
        save.run({ email: user.user_email, full_name: typed });
      }}
    >
      <Input
        aria-label="姓名"
        // The press that opened the field meant it.
        // oxlint-disable-next-line jsx-a11y/no-autofocus
        autoFocus
        className="h-8 w-32 md:h-8"
        value={typed}
        disabled={save.busy}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={(event) => event.key === "Escape" && !isComposing(event) && setTyped(null)}
      />
      <Button type="submit" variant="ghost" size="sm" aria-label="保存" busy={save.busy}>
        <Check aria-hidden />
      </Button>
      <Button
        variant="ghost"
        size="sm"
        aria-label="取消"
        disabled={save.busy}
        onClick={() => setTyped(null)}
      >
        <X aria-hidden />
      </Button>
    </form>
  );
}
