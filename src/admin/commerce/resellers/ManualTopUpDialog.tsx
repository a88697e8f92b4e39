/*
 * Lets an admin add money to a reseller's balance by hand, with a note that is required. Amount
 * and note stay as typed text until submit, when the amount becomes cents and both are checked
 * before anything is sent. Success closes the dialog; otherwise it stays with its input.
 */
import { useState } from "react";
import { errorFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { formatUsdCents, parseDollarsToCents } from "@/site/api/money";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { resellerTopUp, type ResellerAccount } from "../api/resellers";

interface ManualTopUpDialogProps {
  /**
   * The parent may pass a newer reading while the dialog is open. The balance shown then follows
   * it, while the typed amount and note are separate state and survive.
   */
  reseller: ResellerAccount;
  onClose: () => void;
}

export function ManualTopUpDialog({ reseller, onClose }: ManualTopUpDialogProps) {
  const { user_email, display_name, balance_cents } = reseller;
  const [dollars, setDollars] = useState("");
  const [note, setNote] = useState("");
  const topUp = useAction(resellerTopUp, {
    done: "充值成功",
    failed: unlessUnanswered(errorFirst("充值失败")),
    onDone: onClose,
  });
  const send = () => {
    const amount_cents = parseDollarsToCents(dollars);
    // One test refuses both null, for text that is no amount, and 0, which would add nothing.
    // "12.5" passes as 1250 cents.
    if (!amount_cents) return void say("error", "请输入充值金额（美元）");
    if (!note.trim()) return void say("error", "充值需要备注（例如线下转账凭证号）");
    return topUp.run({ user_email, amount_cents, note: note.trim() });
  };
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      title={`为 ${display_name ?? ""}（${user_email}）充值`}
      description={`当前余额：${formatUsdCents(balance_cents)}`}
      onSubmit={send}
      footer={
        <Button type="submit" className="w-full" busy={topUp.busy}>
          确认充值
        </Button>
      }
    >
      <div className="space-y-4">
        <TextField
          label="充值金额（美元）"
          inputMode="decimal"
          value={dollars}
          onText={setDollars}
        />
        <TextField label="备注（必填，例如线下转账凭证号）" value={note} onText={setNote} />
      </div>
    </Dialog>
  );
}
