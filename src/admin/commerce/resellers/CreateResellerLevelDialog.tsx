/*
 * Collects the fields of a new reseller level and sends them as one creation. The form is a single
 * state object, which each field replaces with a copy holding its change. Success closes the
 * dialog through the parent's callback; after a failure it stays open with what was typed.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { readNumber } from "@/admin/kit/readNumber";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { Switch } from "@/ui/Switch";
import { levelCreation } from "../api/resellers";
import { ACTIVATION_CODE_ISSUE_MODES, onOff } from "./issueModes";

/**
 * The dialog is rendered as open at all times, so the parent shows it by mounting it and has to
 * unmount it in onClose.
 */
export function CreateResellerLevelDialog({ onClose }: { onClose: () => void }) {
  // The sort order is kept as text, as the input delivers it, so the field can be emptied while
  // typing.
  const [form, setForm] = useState({
    code: "",
    name: "",
    order: "0",
    mode: "controlled",
    canEmail: true,
  });
  const creation = useAction(levelCreation, {
    done: "代理级别已创建",
    failed: errorFirst("创建失败"),
    onDone: onClose,
  });
  // Code and name are trimmed here just as in the disabled check of the button, so a field of
  // blanks cannot be sent as an empty name. An order that readNumber cannot turn into a number is
  // sent as 0.
  const create = () =>
    creation.run({
      level_code: form.code.trim(),
      level_name: form.name.trim(),
      sort_order: readNumber(form.order) ?? 0,
      code_visibility: form.mode,
      can_email_delivery: form.canEmail,
    });
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      title="新建代理级别"
      onSubmit={create}
      footer={
        <Button
          type="submit"
          className="w-full"
          busy={creation.busy}
          disabled={!form.code.trim() || !form.name.trim()}
        >
          创建
        </Button>
      }
    >
      <div className="space-y-4">
        <TextField
          label="level_code（snake_case）"
          placeholder="gold"
          value={form.code}
          onText={(text) => setForm({ ...form, code: text })}
        />
        <TextField
          label="级别名称"
          placeholder="金牌代理"
          value={form.name}
          onText={(text) => setForm({ ...form, name: text })}
        />
        <Field label="排序">
          <Input
            type="number"
            value={form.order}
            onChange={({ target }) => setForm({ ...form, order: target.value })}
          />
        </Field>
        <Field label="激活码发放模式">
          <Select
            options={ACTIVATION_CODE_ISSUE_MODES}
            value={form.mode}
            onValueChange={(mode) => setForm({ ...form, mode })}
          />
        </Field>
        <Switch
          label="允许邮件发送激活码"
          description={onOff(form.canEmail)}
          checked={form.canEmail}
          onCheckedChange={(canEmail) => setForm({ ...form, canEmail })}
        />
      </div>
    </Dialog>
  );
}
