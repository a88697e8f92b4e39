/*
 * Shows the operating settings in one table per group and lets each value be edited in its row.
 * The loaded list is split by the part of the key before the dot, and each group is drawn with the
 * same columns. CurrentValue then picks a switch or a number editor by value_type, and both save
 * through the same write. Labels are kept here, so a setting without one still appears under its
 * key.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { PositiveNumberCell } from "@/admin/kit/InlineEditCell";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { TogglePill } from "@/admin/kit/TogglePill";
import { Badge } from "@/ui/Badge";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { opsSettingsQuery, opsSettingWrite, type OpsSetting } from "../api/growth";

const OPS_SETTING_GROUP_LABELS: Readonly<Record<string, string>> = {
  gift: "赠送",
  email_verification: "邮箱验证",
};

const OPS_SETTING_LABELS: Readonly<Record<string, string>> = {
  "gift.token_expiry_hours": "领取链接有效期（小时）",
  "gift.resend_cooldown_seconds": "邮件重发/换邮箱冷却（秒）",
  "gift.max_email_sends": "单个赠送邮件发送次数上限",
  "gift.display_name_max": "赠送者显示名长度上限",
  "gift.message_max": "赠送附言长度上限",
  "gift.refund_notify_recipient": "撤销赠送时邮件通知受赠人",
  "email_verification.token_expiry_hours": "验证链接有效期（小时）",
  "email_verification.resend_cooldown_seconds": "验证邮件重发冷却（秒）",
  "email_verification.max_tokens_per_day": "每账号每日验证邮件上限",
};

/**
 * Looks at own keys only, so an inherited name is never taken for a label; a key without a label
 * is returned as it is.
 */
const labelOf = (labels: Readonly<Record<string, string>>, key: string) =>
  (Object.hasOwn(labels, key) && labels[key]) || key;

/**
 * Decides both the editor and how the default is printed. Any other value_type is treated as a
 * positive number.
 */
const isSwitch = ({ value_type }: OpsSetting) => value_type === "boolean";
const switchText = (value: unknown) => (value === true ? "已启用" : "已停用");

function CurrentValue({ setting }: { setting: OpsSetting }) {
  const { setting_key, value, default_value } = setting;
  const label = labelOf(OPS_SETTING_LABELS, setting_key);
  // Shared by both editors, so that a switch and a number are saved under the same key and with
  // the same messages.
  const save = {
    label,
    done: "已保存，立即生效",
    write: opsSettingWrite,
    input: (next: boolean | number) => ({ setting_key, value: next }),
  };
  // The badge compares the two values as text: 24 and "24" count as equal, whereas 48 against a
  // default of 24 is marked as changed.
  return (
    <span className="flex items-center gap-2">
      {isSwitch(setting) ? (
        <TogglePill {...save} value={value === true} yes="已启用" no="已停用" />
      ) : (
        <PositiveNumberCell {...save} value={value as number | string | null} />
      )}
      {String(value) !== String(default_value) && <Badge variant="outline">已修改</Badge>}
    </span>
  );
}

const COLUMNS: readonly Column<OpsSetting>[] = [
  {
    title: "参数",
    cell: ({ setting_key }) => (
      <>
        {labelOf(OPS_SETTING_LABELS, setting_key)}
        <span className="ml-2 font-mono text-xs text-muted-foreground">{setting_key}</span>
      </>
    ),
  },
  { title: "当前值", cell: (setting) => <CurrentValue setting={setting} />, className: "w-52" },
  {
    title: "默认值",
    // Only a null or absent default becomes a dash; 0 is still printed as 0.
    cell: (setting) =>
      isSwitch(setting) ? switchText(setting.default_value) : String(setting.default_value ?? "—"),
    className: "w-28",
  },
  {
    title: "最后修改",
    // Without an author the time stands alone, with no separator left over. Without a time the
    // cell is a dash, even if an author is known.
    cell: ({ updated_at, updated_by }) =>
      updated_at
        ? [formatAdminLocaleTime(updated_at), updated_by].filter(Boolean).join(" · ")
        : "—",
    className: "w-80 text-muted-foreground",
  },
];

const rowKey = ({ setting_key }: OpsSetting) => setting_key;
/**
 * "gift.message_max" belongs to "gift"; a key without a dot forms a group of its own.
 */
const groupOf = ({ setting_key }: OpsSetting) => setting_key.split(".", 1)[0] ?? "";

/**
 * The Set keeps the order in which groups first occur, so sections and the rows within them follow
 * the order of the loaded list.
 */
export default function AdminOpsSettingsPage() {
  return (
    <Page
      width="full"
      title="运营参数"
      description="赠送与邮箱验证的运营参数。服务端在每次操作时实时读取，保存后立即生效；与默认值不同的参数会标出。"
    >
      <Loaded
        query={useQuery(opsSettingsQuery())}
        failed={messageFirst("加载失败")}
        empty={<EmptyState title="暂无参数" />}
      >
        {(settings) => (
          <div className="space-y-6">
            {[...new Set(settings.map(groupOf))].map((group) => (
              <section key={group} className="space-y-3">
                <SectionHead title={labelOf(OPS_SETTING_GROUP_LABELS, group)} />
                <DataTable
                  columns={COLUMNS}
                  rows={settings.filter((setting) => groupOf(setting) === group)}
                  rowKey={rowKey}
                />
              </section>
            ))}
          </div>
        )}
      </Loaded>
    </Page>
  );
}
