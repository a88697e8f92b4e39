/*
 * Collects a manual credit or debit for one user and hands it over as a finished request. The form
 * keeps no state: each edit goes up as a partial change, and the new draft comes back as value.
 * Text is turned into numbers only on sending, and the parent does the actual booking.
 */
import { CreatePanel } from "@/admin/kit/CreatePanel";
import { readFigure, readNumber } from "@/admin/kit/readNumber";
import { textFieldsOf } from "@/admin/kit/TextField";
import { say } from "@/platform/say";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import type { PointAdjustment } from "../api/points";
import { PointTypeField } from "../PointTypeField";

/**
 * Fields hold the text as typed, so half-finished or invalid input survives until it is sent.
 */
export interface AdjustmentDraft {
  point_type_code: string;
  direction: PointAdjustment["direction"];
  amount: string;
  validity_days: string;
  reason: string;
  note: string;
}

export const EMPTY_ADJUSTMENT: AdjustmentDraft = {
  point_type_code: "",
  direction: "credit",
  amount: "",
  validity_days: "",
  reason: "",
  note: "",
};

const DIRECTIONS: { value: PointAdjustment["direction"]; label: string }[] = [
  { value: "credit", label: "增加" },
  { value: "debit", label: "扣除" },
];

interface PointAdjustmentFormProps {
  email: string;
  value: AdjustmentDraft;
  onChange: (changes: Partial<AdjustmentDraft>) => void;
  busy: boolean;
  onBook: (adjustment: PointAdjustment) => void;
}

/** The only way in which the console changes a balance. */
export function PointAdjustmentForm(props: PointAdjustmentFormProps) {
  const { email, value, onChange, busy, onBook } = props;
  const isCredit = value.direction === "credit";

  const send = () => {
    // Days typed for a credit stay in the draft after switching to a debit, though their field is
    // hidden. They are dropped here, so they neither block the debit nor travel with it.
    const validity = isCredit ? value.validity_days.trim() : "";
    const validity_days = readNumber(validity);
    // Sent as null the points would last as long as their type says.
    if (validity && validity_days === null) return void say("error", "请输入数字");
    // The page compares its draft with this amount and reason once the booking is done, so both
    // must be read the same way there.
    onBook({
      user_email: email,
      point_type_code: value.point_type_code,
      direction: value.direction,
      amount: readFigure(value.amount),
      validity_days,
      reason: value.reason.trim(),
      note: value.note.trim() || null,
    });
  };
  const input = textFieldsOf(value, onChange);

  // Type, amount and reason must be filled before the button works, and blanks alone do not count
  // for the last two. Validity and note are optional.
  return (
    <CreatePanel
      submit="入账"
      busy={busy}
      disabled={!value.point_type_code || !value.amount.trim() || !value.reason.trim()}
      onCreate={send}
    >
      <PointTypeField
        value={value.point_type_code}
        onValueChange={(point_type_code) => onChange({ point_type_code })}
      />
      <Field label="方向">
        <Select
          options={DIRECTIONS}
          value={value.direction}
          onValueChange={(direction) => onChange({ direction })}
        />
      </Field>
      {input("amount", "数量")}
      {isCredit && input("validity_days", "有效期天数（空=随类型）")}
      {input("reason", "原因（必填）")}
      {input("note", "备注")}
    </CreatePanel>
  );
}
