import { useQuery, useQueryClient } from "@tanstack/react-query";
import type { FormEvent } from "react";
import { errorFirst, messageFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { SettingSwitchRow } from "@/admin/kit/SettingSwitchRow";
import { TextField } from "@/admin/kit/TextField";
import { formatBrowserTime } from "@/admin/kit/times";
import { isGoogleTagLoaded } from "@/api/googleTag";
import {
  marketingTrackingSettingsQuery,
  marketingTrackingWrite,
  type MarketingTrackingSettings,
} from "@/api/marketingTracking";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { useDraft } from "@/ui/useDraft";
import {
  fillSettings,
  trimSettings,
  validateMarketingTrackingSettings,
} from "./validateMarketingTracking";

export default function MarketingTrackingPage() {
  return (
    <Loaded
      query={useQuery(marketingTrackingSettingsQuery())}
      failed={(error) => `配置加载失败：${errorFirst("未知错误")(error)}`}
    >
      {({ settings, migration_required }) => {
        const stored = fillSettings(settings);
        return (
          // A newer record builds the form anew, as this page alone wants it.
          <SettingsForm
            key={stored.updated_at}
            stored={stored}
            mustMigrate={migration_required === true}
          />
        );
      }}
    </Loaded>
  );
}

/** In place, so that the caret stays where someone corrects the middle of an identifier. */
function typeCapitals({ currentTarget: input }: FormEvent<HTMLInputElement>) {
  const { selectionStart, selectionEnd } = input;
  input.value = input.value.toUpperCase();
  input.setSelectionRange(selectionStart, selectionEnd);
}

interface SettingsFormProps {
  stored: MarketingTrackingSettings;
  /** The backend has no table for the record yet. */
  mustMigrate: boolean;
}

function SettingsForm({ stored, mustMigrate }: SettingsFormProps) {
  const queryClient = useQueryClient();
  const draft = useDraft(stored);
  const { value, change } = draft;
  const save = useAction(marketingTrackingWrite, {
    done: "广告与分析配置已保存",
    failed: messageFirst("保存失败"),
    onDone: (settings) => {
      queryClient.setQueryData(marketingTrackingSettingsQuery().queryKey, { settings });
      draft.reset();
    },
  });
  const problem = validateMarketingTrackingSettings(value);

  return (
    <Page
      title="广告与分析"
      description="管理 Google Ads、Google Analytics 4 和付费会员转化事件。"
      actions={
        <>
          <Button variant="outline" onClick={() => location.reload()}>
            刷新并检测
          </Button>
          <Button
            busy={save.busy}
            disabled={!draft.isDirty || problem !== "" || mustMigrate}
            onClick={() =>
              save.run((latest) => trimSettings({ ...fillSettings(latest), ...draft.changed }))
            }
          >
            {save.busy ? "保存中…" : "保存配置"}
          </Button>
        </>
      }
    >
      {/* What was typed during a save would go with the form that it builds anew. */}
      <fieldset disabled={save.busy} className="space-y-5">
        {mustMigrate && (
          <Alert variant="warning" title="数据库迁移尚未执行">
            请先执行 migration/schema/20260714_add_marketing_tracking_settings.sql，再刷新本页。
          </Alert>
        )}
        <SettingsCard
          title="Google Tag"
          description="这里只保存结构化标识，不能粘贴脚本。默认只在正式域名及其 www 域名加载。"
        >
          <SettingSwitchRow
            label="启用 Google Tag"
            description="开启后，网站会用下面的标识加载官方 Google Tag。"
            checked={value.google_tag_enabled}
            onCheckedChange={(on) =>
              change({
                google_tag_enabled: on,
                paid_conversion_enabled: on && value.paid_conversion_enabled,
              })
            }
          />
          <TextField
            label="Google Ads Tag ID"
            hint="格式：AW-数字"
            placeholder="AW-<ACCOUNT_ID>"
            value={value.google_ads_tag_id}
            onInput={typeCapitals}
            onText={(text) => change({ google_ads_tag_id: text })}
          />
          <TextField
            label="GA4 Measurement ID"
            hint="格式：G-字母或数字"
            placeholder="G-<MEASUREMENT_ID>"
            value={value.ga4_measurement_id}
            onInput={typeCapitals}
            onText={(text) => change({ ga4_measurement_id: text })}
          />
          <SettingSwitchRow
            label="本地调试模式"
            description="允许在 localhost 等非正式域名加载 Google Tag。正常生产使用时应关闭。"
            checked={value.debug_mode}
            onCheckedChange={(debug_mode) => change({ debug_mode })}
          />
        </SettingsCard>
        <SettingsCard
          title="付费会员转化"
          description="只有 Stripe Webhook 已写入权益，并且 /api/billing/checkout-session 返回 entitlement_active=true 后才会上报。"
        >
          <SettingSwitchRow
            label="启用付费转化事件"
            description="关闭时不会发送付费会员转化，即使 Google Tag 已启用。"
            checked={value.paid_conversion_enabled}
            disabled={!value.google_tag_enabled}
            onCheckedChange={(paid_conversion_enabled) => change({ paid_conversion_enabled })}
          />
          <TextField
            label="转化事件名称"
            hint="最多 40 个字符；只能使用字母、数字和下划线，且必须以字母开头。"
            placeholder="ads_conversion_Subscribe_1"
            value={value.paid_conversion_event_name}
            onText={(text) => change({ paid_conversion_event_name: text })}
          />
        </SettingsCard>
        <SettingsCard title="安全边界">
          <ul className="list-disc space-y-1 pl-5 text-sm">
            <li>管理员只能配置 Google 标识、事件名称和开关，不能注入脚本。</li>
            <li>用户手动打开 /upgrade?checkout=success 不会触发转化。</li>
            <li>同一个 Stripe Checkout Session 会在浏览器端去重，避免刷新后重复上报。</li>
            <li>配置变更后刷新页面，新的标签设置才会在当前浏览器生效。</li>
          </ul>
        </SettingsCard>
        <SettingsCard title="欧洲经济区提示">
          <p className="text-sm">
            如果广告覆盖 EEA 用户，启用 Google Tag 前还需要配置适用的同意管理和 Consent
            Mode。本模块不等同于用户同意管理平台。
          </p>
        </SettingsCard>
        <SettingsCard title="当前记录">
          <dl className="divide-y divide-border text-sm">
            {Object.entries({
              最近更新人: value.updated_by || "—",
              最近更新时间: formatBrowserTime(value.updated_at),
              当前浏览器: isGoogleTagLoaded() ? "Google Tag 已加载" : "Google Tag 未加载",
            }).map(([label, text]) => (
              <div key={label} className="flex justify-between gap-4 py-2">
                <dt className="text-muted-foreground">{label}</dt>
                <dd>{text}</dd>
              </div>
            ))}
          </dl>
        </SettingsCard>
        {problem && !mustMigrate && <Alert variant="destructive">{problem}</Alert>}
      </fieldset>
    </Page>
  );
}
