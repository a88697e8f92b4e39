/*
 * Offers the priced models of a provider and explains why there may be nothing to pick. It holds
 * no state: the caller computes the list and passes the price query only for its loading and error
 * state.
 */
import type { UseQueryResult } from "@tanstack/react-query";
import { Link } from "react-router";
import { errorFirst } from "@/admin/kit/errorText";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";

interface StageModelSelectProps {
  label: string;
  hint?: string;
  value: string;
  onValueChange: (model: string) => void;
  /** Those that have a price in force; undefined until they are known. */
  models: readonly string[] | undefined;
  /**
   * Set for a model that follows from the provider; the select then only displays it.
   */
  disabled: boolean;
  hasProvider: boolean;
  prices: UseQueryResult;
}

export function StageModelSelect(props: StageModelSelectProps) {
  const { label, hint, value, onValueChange, models, disabled, hasProvider, prices } = props;
  // Needs a finished price query and a known list: with models undefined the comparison is false,
  // so no warning flashes while loading.
  const isEmpty = hasProvider && prices.isSuccess && models?.length === 0;
  // The order matters: without a provider, the state of the prices says nothing useful yet. After
  // a failed load it falls through to the plain prompt, and the field shows the error.
  const firstEntry = () => {
    if (!hasProvider) return "先选择供应商";
    if (prices.isPending) return "价格加载中…";
    return isEmpty ? "该 Provider 还没有登记任何价格" : "请选择模型";
  };
  // A current value missing from the known list gets an entry of its own, so that the select can
  // still show it, marked as unpriced.
  return (
    <Field
      label={label}
      hint={hint}
      error={prices.isError && `价格列表加载失败：${errorFirst("未知错误")(prices.error)}`}
    >
      <Select
        disabled={disabled || !hasProvider}
        options={[
          { value: "", label: firstEntry() },
          ...(value && models && !models.includes(value)
            ? [{ value, label: `\u26A0\uFE0F ${value}（未匹配任何价格记录）` }]
            : []),
          ...(models ?? []).map((model) => ({ value: model, label: model })),
        ]}
        value={value}
        onValueChange={onValueChange}
      />
      {isEmpty && (
        <p className="text-sm text-warning">
          该 Provider 在这个用途下还没有登记任何价格 —— 去
          <Link to="/admin/ai-settings" target="_blank" className="underline">
            AI API 管理 → 模型能力与价格
          </Link>
          补上，否则这个阶段无法计费。
        </p>
      )}
    </Field>
  );
}
