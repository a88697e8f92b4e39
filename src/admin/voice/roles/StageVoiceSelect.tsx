/*
 * Lets an admin pick a voice for a provider and model, from a list loaded for exactly that pair. A
 * stored voice remains visible even when the list lacks it, but is marked as missing only once the
 * list is known to be complete.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { stageVoicesQuery } from "../api/voiceRoles";

interface StageVoiceSelectProps {
  hint: string;
  value: string;
  onValueChange: (voice: string) => void;
  providerId: string;
  model: string;
  hasProvider: boolean;
}

export function StageVoiceSelect(props: StageVoiceSelectProps) {
  const { hint, value, onValueChange, providerId, model, hasProvider } = props;
  const { data, isSuccess, isLoading, error } = useQuery(stageVoicesQuery(providerId, model));
  const voices = data?.voices ?? [];
  // Two failures end up here: the request itself can fail, or it can succeed with a list_error in
  // the reply. In the second case isSuccess is true, which is why isKnown checks both.
  const problem = data?.list_error || (error && errorFirst("未知错误")(error));
  const isReady = hasProvider && model !== "";
  /** Only then may a voice be missing. */
  const isKnown = isSuccess && !problem;
  // An empty list means "no voices" only after a load without a problem; otherwise the error of
  // the field speaks.
  const isEmpty = isReady && isKnown && voices.length === 0;
  const firstEntry = () => {
    if (!hasProvider) return "先选择供应商";
    if (!model) return "先选择模型";
    // isLoading is true only while a first fetch is running. isPending would also hold for a query
    // that is not fetching, and the loading text would then stay.
    return isLoading ? "声音列表加载中…" : "默认声音";
  };
  return (
    <Field
      label="声音 (Voice)"
      hint={hint}
      error={problem ? `声音列表加载失败：${problem}` : undefined}
    >
      <Select
        disabled={!isReady}
        options={[
          { value: "", label: firstEntry() },
          ...(value && isKnown && !voices.some(({ id }) => id === value)
            ? [{ value, label: `\u26A0\uFE0F ${value}（未在当前声音列表中）` }]
            : []),
          ...voices.map(({ id, label, description }) => ({
            value: id,
            label: [label || id, description].filter(Boolean).join(" — "),
          })),
        ]}
        value={value}
        onValueChange={onValueChange}
      />
      {isEmpty && (
        <p className="text-sm text-muted-foreground">
          该供应商没有可列出的声音，保存后将使用默认声音。
        </p>
      )}
    </Field>
  );
}
