import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { passwordReset, type AdminUserRecord } from "../api/users";

interface ResetPasswordDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  user: AdminUserRecord;
}

export function ResetPasswordDialog({ open, onOpenChange, user }: ResetPasswordDialogProps) {
  const [password, setPassword] = useState("");
  const reset = useAction(passwordReset, {
    done: "密码已重置",
    failed: errorFirst("重置失败"),
    // Closed, it has no place for a text.
    inline: open,
    onDone: () => onOpenChange(false),
  });
  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      dismissible={!password}
      title={`重置密码：${user.user_email}`}
      onSubmit={() => reset.run({ email: user.user_email, password })}
      footer={
        <Button type="submit" busy={reset.busy}>
          重置密码
        </Button>
      }
    >
      <div className="space-y-4">
        {reset.problem && <Alert variant="destructive">{reset.problem}</Alert>}
        <Field label="新密码" required>
          <Input
            type="password"
            required
            minLength={8}
            autoComplete="new-password"
            disabled={reset.busy}
            value={password}
            onChange={({ target }) => setPassword(target.value)}
          />
        </Field>
      </div>
    </Dialog>
  );
}
