import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { userCreation, type AdminUserRecord } from "../api/users";

const ROLES = ["user", "admin"].map((value) => ({ value, label: value }));
const STATUSES = ["active", "disabled"].map((value) => ({ value, label: value }));

interface CreateUserDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** An address that only has learning data: its login is opened. */
  user?: AdminUserRecord;
}

export function CreateUserDialog({ open, onOpenChange, user }: CreateUserDialogProps) {
  const email = user?.user_email ?? "";
  const draft = useDraft({ email, password: "", full_name: "", role: "user", status: "active" });
  const creation = useAction(userCreation, {
    done: email ? "登录已启用" : "用户已创建",
    failed: errorFirst("操作失败"),
    // Closed, it has no place for a text.
    inline: open,
    onDone: () => onOpenChange(false),
  });
  const { value, change } = draft;

  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      dismissible={!draft.isDirty}
      title={email ? `启用登录：${email}` : "新建用户"}
      onSubmit={() => creation.run(value)}
      footer={
        <Button type="submit" busy={creation.busy}>
          {email ? "启用登录" : "创建"}
        </Button>
      }
    >
      <fieldset disabled={creation.busy} className="space-y-4">
        {creation.problem && <Alert variant="destructive">{creation.problem}</Alert>}
        <Field label="邮箱" required>
          <Input
            type="email"
            required
            autoComplete="off"
            readOnly={email !== ""}
            value={value.email}
            onChange={({ target }) => change({ email: target.value })}
          />
        </Field>
        <Field label="初始密码" required>
          <Input
            type="password"
            required
            minLength={8}
            autoComplete="new-password"
            value={value.password}
            onChange={({ target }) => change({ password: target.value })}
          />
        </Field>
        <TextField
          label="姓名"
          value={value.full_name}
          onText={(text) => change({ full_name: text })}
        />
        <div className="grid grid-cols-2 gap-4">
          <Field label="角色">
            <Select options={ROLES} value={value.role} onValueChange={(role) => change({ role })} />
          </Field>
          <Field label="状态">
            <Select
              options={STATUSES}
              value={value.status}
              onValueChange={(status) => change({ status })}
            />
          </Field>
        </div>
      </fieldset>
    </Dialog>
  );
}
