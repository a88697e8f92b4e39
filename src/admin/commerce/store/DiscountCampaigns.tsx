/*
 * Lists the discount campaigns, creates new ones and grants a campaign to a user by email. Instead
 * of a form, both tasks use a chain of browser-style questions, and an unanswered one ends the
 * task before anything is sent. Creation goes through askForCampaign, which collects and checks
 * the answers and hands back either a complete campaign or null.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { askReason } from "@/admin/kit/askReason";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { readNumber } from "@/admin/kit/readNumber";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import {
  campaignCreation,
  campaignsQuery,
  discountGrant,
  type DiscountCampaign,
} from "../api/entitlements";

function GrantButton({ campaign_code }: DiscountCampaign) {
  const grant = useAction(discountGrant, {
    done: "已发放",
    failed: unlessUnanswered(messageFirst("发放失败")),
  });
  // askReason serves here as a plain text prompt for the email. The answer is put in lower case
  // before it is sent, so the case in which it was typed makes no difference.
  const ask = () => {
    const email = askReason("发放给用户（邮箱）：");
    if (email) grant.run({ user_email: email.toLowerCase(), campaign_code });
  };
  return (
    <Button variant="outline" size="sm" busy={grant.busy} onClick={ask}>
      发放给用户
    </Button>
  );
}

const COLUMNS: readonly Column<DiscountCampaign>[] = [
  {
    title: "活动",
    cell: ({ campaign_name, campaign_code }) => (
      <>
        {campaign_name}
        <span className="ml-2 font-mono text-xs text-muted-foreground">{campaign_code}</span>
      </>
    ),
  },
  {
    title: "折扣",
    // Whatever is not a percentage is shown as a fixed reduction. The number is printed as stored:
    // 20 reads 20% for the one and 减 20 for the other.
    cell: ({ discount_type, discount_value }) =>
      discount_type === "percentage" ? `${discount_value ?? "—"}%` : `减 ${discount_value ?? "—"}`,
  },
  {
    title: "已发放/已核销",
    align: "right",
    // Counts that are absent are shown as 0.
    cell: ({ granted_count, consumed_count }) => `${granted_count ?? 0} / ${consumed_count ?? 0}`,
  },
  {
    title: "状态",
    cell: ({ is_active }) =>
      is_active ? <Badge variant="default">已启用</Badge> : <Badge variant="outline">已停用</Badge>,
  },
  { title: "操作", cell: (campaign) => <GrantButton {...campaign} /> },
];

const rowKey = ({ campaign_code }: DiscountCampaign) => campaign_code;

/** Null when one of the questions was left without an answer. */
function askForCampaign() {
  const campaign_code = askReason("活动编码（snake_case）：");
  // The && skips the second question when the first has no answer, so cancelling once is enough.
  const campaign_name = campaign_code && askReason("活动名称：");
  if (!campaign_code || !campaign_name) return null;
  // Cancel is an answer here: it picks the fixed amount and does not leave the chain. The way out
  // is to leave the next question empty.
  const isPercentage = window.confirm("确定=百分比折扣，取消=固定金额");
  const answer = askReason(
    isPercentage ? "折扣百分比（如 20 表示八折减20%）：" : "减免金额（分）：",
  );
  if (!answer) return null;
  const discount_value = readNumber(answer);
  // Null stands for an answer that is not a number. Zero and negative values are refused for both
  // kinds, and the upper limit holds for percentages alone: 100 passes, 150 passes just as a fixed
  // amount. Unlike a cancelled question, a bad number is reported.
  if (discount_value === null || discount_value <= 0 || (isPercentage && discount_value > 100)) {
    void say("error", isPercentage ? "请输入 0 到 100 之间的数字" : "请输入正数");
    return null;
  }
  // The const assertions keep the two literal types; without them the field would widen to string
  // in the returned object.
  const discount_type = isPercentage ? ("percentage" as const) : ("fixed" as const);
  return { campaign_code, campaign_name, discount_type, discount_value };
}

export function DiscountCampaigns() {
  const query = useQuery(campaignsQuery());
  const creation = useAction(campaignCreation, {
    done: "活动已创建",
    failed: messageFirst("创建失败"),
  });
  // Null needs no message here: either the user cancelled or askForCampaign has already told what
  // was wrong.
  const create = () => {
    const campaign = askForCampaign();
    if (campaign) creation.run(campaign);
  };
  // LoadFailure stands inside Loaded so that a failed reload can be told above campaigns that were
  // loaded earlier.
  return (
    <section className="space-y-3">
      <SectionHead
        title="折扣活动"
        actions={
          <Button variant="outline" size="sm" busy={creation.busy} onClick={create}>
            <Plus aria-hidden />
            新建活动
          </Button>
        }
      />
      <Loaded query={query} failed={messageFirst("加载失败")}>
        {(campaigns) => (
          <>
            <LoadFailure query={query} failed={messageFirst("加载失败")} />
            <DataTable columns={COLUMNS} rows={campaigns} rowKey={rowKey} empty="还没有折扣活动" />
          </>
        )}
      </Loaded>
    </section>
  );
}
