/*
 * Offers the choice of whom a price belongs to. For realtime_tokens the choices are a fixed list
 * of vendors; for other service types they are the providers read from the registry. The service
 * type therefore also decides the hint, the loading and error texts, and how a value outside the
 * list is marked.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { aiProvidersQuery } from "../api/providers";
import { REALTIME_PRICE_VENDORS } from "./priceKinds";

interface ProviderPickerProps {
  serviceType: string;
  value: string;
  onValueChange: (provider: string) => void;
}

/** Whose price it is. An old value that is no longer a choice stays, and is marked. */
export function ProviderPicker({ serviceType, value, onValueChange }: ProviderPickerProps) {
  // Read for realtime too, where its pending state and its error are ignored because the choices
  // do not depend on it.
  const { data: providers, isPending, error } = useQuery(aiProvidersQuery());
  const isRealtime = serviceType === "realtime_tokens";
  // A disabled provider can still be chosen and says so in its label. Without a display name the
  // label is the bare key.
  const options = isRealtime
    ? REALTIME_PRICE_VENDORS.map((vendor) => ({ value: vendor, label: vendor }))
    : (providers ?? []).map(({ provider_key, display_name, enabled }) => ({
        value: provider_key,
        label: `${display_name ? `${display_name}（${provider_key}）` : provider_key}${enabled ? "" : "（已停用）"}`,
      }));
  const oldMark = isRealtime
    ? "（不是 realtime_tokens 的合法 Provider，可能是历史遗留值）"
    : "（未在当前 Provider 注册表中，可能是历史遗留值）";
  return (
    <Field
      label="Provider"
      hint={
        isRealtime &&
        `实时管线按供应商而非注册表 Provider 定价（比如 openai_realtime/gemini_live 两个 adapter 都按这里的 ${REALTIME_PRICE_VENDORS.join("/")} 计价），跟其余 service_type 用的 Provider 注册表是两套值。`
      }
      error={!isRealtime && error && `Provider 列表加载失败：${errorFirst("未知错误")(error)}`}
    >
      <Select
        placeholder={!isRealtime && isPending ? "Provider 列表加载中…" : "请选择 Provider"}
        options={options}
        // Missing from a list that has not been read, it need not be old.
        lostLabel={isRealtime || providers ? `\u26A0\uFE0F ${value}${oldMark}` : value}
        value={value}
        onValueChange={onValueChange}
      />
    </Field>
  );
}
