/*
 * Turns an existing user into a reseller by email, with a level, a display name and an optional
 * note. The typed texts live in one state object and the chosen level in another, so that the
 * level can fall back to the first of the list until somebody picks one. The email that was sent
 * decides whether a late success may still clear and close the form.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { textFieldsOf } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { resellerPromotion, type ResellerLevel } from "../api/resellers";

/**
 * Serves as both the first state and the reset after a success. The level is not part of it, so a
 * choice made once carries over to the next promotion.
 */
const EMPTY = { email: "", name: "", note: "" };

interface PromoteResellerDialogProps {
  open: boolean;
  onClose: () => void;
  levels: readonly ResellerLevel[];
}

/** Keeps what was typed while it is closed. */
export function PromoteResellerDialog({ open, onClose, levels }: PromoteResellerDialogProps) {
  const [form, setForm] = useState(EMPTY);
  const [chosen, setChosen] = useState("");
  // Worked out on each render instead of being stored, so the default follows the list when it
  // changes. With no levels it is empty, and the submit button stays disabled.
  const level_code = chosen || (levels[0]?.level_code ?? "");
  const promotion = useAction(resellerPromotion, {
    done: "已设为代理",
    failed: errorFirst("设为代理失败"),
    onDone: (_reply, { user_email }) => {
      // Closed and opened again meanwhile, it is about somebody else.
      if (user_email !== form.email.trim()) return;
      setForm(EMPTY);
      onClose();
    },
  });
  // A note of blanks is sent as null, not as an empty text. The email is trimmed here as in
  // onDone, where the two must compare equal.
  const promote = () =>
    promotion.run({
      user_email: form.email.trim(),
      level_code,
      display_name: form.name.trim(),
      note: form.note.trim() || null,
    });
  // Each field reports only its own change, which is merged over the rest of the form.
  const input = textFieldsOf(form, (changes) => setForm({ ...form, ...changes }));
  return (
    <Dialog
      open={open}
      onOpenChange={(isOpen) => !isOpen && onClose()}
      title="设为代理"
      onSubmit={promote}
      footer={
        <Button
          type="submit"
          className="w-full"
          busy={promotion.busy}
          disabled={!form.email.trim() || !form.name.trim() || !level_code}
        >
          确认设为代理
        </Button>
      }
    >
      <div className="space-y-4">
        {input("email", "用户邮箱", { type: "email" })}
        <Field label="代理级别">
          <Select
            options={levels.map((level) => ({ value: level.level_code, label: level.level_name }))}
            value={level_code}
            onValueChange={setChosen}
          />
        </Field>
        {input("name", "展示名称")}
        {input("note", "备注（可选）")}
      </div>
    </Dialog>
  );
}
