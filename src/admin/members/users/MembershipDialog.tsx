import { useQuery } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";
import { errorFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { errorBody } from "@/api/serviceError";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import {
  BASE_TIER,
  membershipCancellation,
  membershipGrant,
  membershipTiersQuery,
  type AdminUserRecord,
} from "../api/users";

const DURATIONS = [
  { value: "month", label: "月" },
  { value: "year", label: "年" },
  { value: "lifetime", label: "终身" },
];
const EMPTY = { tier_code: "", duration_type: "month", note: "" };

interface MembershipDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  user: AdminUserRecord;
}

export function MembershipDialog({ open, onOpenChange, user }: MembershipDialogProps) {
  const email = user.user_email;
  const { user: self, refreshUser } = useAuth();
  const tiers = useQuery({ ...membershipTiersQuery(), enabled: open });
  const draft = useDraft(EMPTY);
  /** Why the backend wants a reason, once it has asked for one. */
  const [question, setQuestion] = useState<string | null>(null);
  const [reason, setReason] = useState("");
  const reasonInput = useRef<HTMLInputElement>(null);

  const forget = () => {
    setQuestion(null);
    setReason("");
    grant.forgetProblem();
    cancellation.forgetProblem();
  };
  const finish = () => {
    onOpenChange(false);
    if (email === self?.email) void refreshUser();
  };
  const grant = useAction(membershipGrant, {
    done: "会员已开通",
    failed: unlessUnanswered(errorFirst("操作失败")),
    // Closed, it has no place for a text.
    inline: open,
    onDone: finish,
  });
  const cancellation = useAction(membershipCancellation, {
    done: "会员已取消",
    failed: errorFirst("取消失败"),
    inline: open,
    onDone: finish,
    onFailed: (error, sent) => {
      const { code, error: text } = errorBody(error);
      if (!open || sent.reason || code !== "revocation_reason_required") return false;
      setQuestion(text || "该会员资格来自充值兑换的激活码，撤销前必须填写撤销理由");
      return true;
    },
  });
  // The question comes while the refused call still locks the fields, and a locked one takes no focus.
  const isAsking = question !== null && !cancellation.busy;
  useEffect(() => {
    if (isAsking) reasonInput.current?.focus();
  }, [isAsking]);
  const { value, change } = draft;
  const busy = grant.busy || cancellation.busy;
  const problem = grant.problem ?? cancellation.problem;
  // The alert is about the last attempt, whichever it was.
  const give = () => {
    cancellation.forgetProblem();
    grant.run({ email, ...value });
  };
  const cancel = (because?: { reason: string }) => {
    grant.forgetProblem();
    cancellation.run({ email, ...because });
  };

  return (
    <Dialog
      open={open}
      // Closed and opened again meanwhile, it would give the same month once more.
      onOpenChange={(next) => !grant.busy && onOpenChange(next)}
      dismissible={!draft.isDirty && !reason}
      title={`会员管理：${email}`}
      onSubmit={() => value.tier_code && give()}
      footer={
        <>
          {(user.membership_tier_code || BASE_TIER) !== BASE_TIER && question === null && (
            <Button
              variant="ghost"
              className="mr-auto text-destructive"
              busy={cancellation.busy}
              disabled={grant.busy}
              onClick={() => cancel()}
            >
              取消会员
            </Button>
          )}
          <Button type="submit" busy={grant.busy} disabled={!value.tier_code || busy}>
            开通 / 更新
          </Button>
        </>
      }
    >
      <fieldset disabled={busy} className="space-y-4">
        {problem && <Alert variant="destructive">{problem}</Alert>}
        {question !== null && (
          <section className="space-y-3 rounded-lg border border-destructive/40 bg-destructive/6 p-4">
            <p className="text-sm">{question}</p>
            <Field label="撤销理由">
              <Input
                ref={reasonInput}
                placeholder="例如：用户申请退款，已原路退回"
                value={reason}
                onChange={({ target }) => setReason(target.value)}
                onKeyDown={(event) => event.key === "Enter" && event.preventDefault()}
              />
            </Field>
            <div className="flex gap-2">
              <Button
                variant="destructive"
                size="sm"
                disabled={!reason.trim() || busy}
                onClick={() => cancel({ reason: reason.trim() })}
              >
                确认撤销
              </Button>
              <Button variant="ghost" size="sm" onClick={forget}>
                放弃
              </Button>
            </div>
          </section>
        )}
        <FailedLoads queries={[tiers]}>会员等级加载失败</FailedLoads>
        <Field label="会员等级">
          <Select
            placeholder="选择等级"
            options={(tiers.data ?? [])
              .filter(({ tier_code }) => tier_code !== BASE_TIER)
              .map(({ tier_code, tier_name }) => ({ value: tier_code, label: tier_name }))}
            value={value.tier_code}
            onValueChange={(tier_code) => change({ tier_code })}
          />
        </Field>
        <Field label="时长">
          <Select
            options={DURATIONS}
            value={value.duration_type}
            onValueChange={(duration_type) => change({ duration_type })}
          />
        </Field>
        <Field label="备注">
          <Input
            placeholder="例如：内测赠送"
            value={value.note}
            onChange={({ target }) => change({ note: target.value })}
          />
        </Field>
      </fieldset>
    </Dialog>
  );
}
