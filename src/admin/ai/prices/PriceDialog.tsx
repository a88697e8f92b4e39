/*
 * The form for a new price version, either empty or filled from an existing one. The draft holds
 * what is typed; the service type in it decides which pricing shapes, units and token fields are
 * on offer and whether the model may be left out. On submit, readPriceForm turns the draft into
 * the request or throws, and priceCreation sends it. Editing takes the same path as adding, so the
 * base serves as a starting point and is not itself written to from here.
 */
import { errorFirst } from "@/admin/kit/errorText";
import { TextField, textFieldsOf } from "@/admin/kit/TextField";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { RadioGroup } from "@/ui/RadioGroup";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { useKeptFocus } from "@/ui/useKeptFocus";
import { priceCreation, type PriceVersion } from "../api/modelCapabilities";
import {
  EMPTY_PRICE_FORM,
  priceFormFromRow,
  readPriceForm,
  serviceChange,
  shapeChange,
} from "./priceForm";
import {
  PRICE_SERVICE_TYPE_OPTIONS,
  PRICING_SHAPE_LABELS,
  serviceTypeOf,
  tokenPriceFields,
  unitLabel,
} from "./priceKinds";
import { ProviderPicker } from "./ProviderPicker";

/**
 * Without a base the dialog adds a price; with one, the titles, the button and the success message
 * speak of a new version.
 */
interface PriceDialogProps {
  /** The version that the new one begins with. */
  base?: PriceVersion;
  onClose: () => void;
}

/**
 * A missing model is named as such, while a missing region is left out: provider p and service s
 * with neither give "p / s / 无型号".
 */
const nameOf = ({ provider, service_type, model, region }: PriceVersion) =>
  [provider, service_type, model || "无型号", region].filter(Boolean).join(" / ");

export function PriceDialog({ base, onClose }: PriceDialogProps) {
  // The base is converted to form values first, since the fields edit text and a version holds
  // data. isDirty later decides whether the dialog is dismissible.
  const {
    value: form,
    change,
    isDirty,
  } = useDraft(base ? priceFormFromRow(base) : EMPTY_PRICE_FORM);
  // Both cases use this one action, and the base's id is not passed to it separately. The
  // difference between adding and editing here is the wording.
  const saving = useAction(priceCreation, {
    done: base ? "新价格版本已保存，原版本已自动失效" : "价格版本已保存",
    failed: errorFirst("保存失败"),
    onReread: onClose,
  });
  // The fieldset is disabled while a save runs, and a disabled control cannot hold the focus. The
  // hook is told of the busy state so that it can look after the focus around that time.
  const keepFocus = useKeptFocus(saving.busy);
  const save = () => {
    // Has to come before the save begins, while the control that was in use still has the focus.
    keepFocus();
    try {
      // Reading comes first as the argument: if it throws, run is not called and nothing is sent.
      // The draft stays as typed, so the entry can be corrected and submitted again.
      saving.run(readPriceForm(form));
    } catch (error) {
      // The message is shown word for word, so what readPriceForm throws must be an Error with
      // text meant for the admin. The call to run is not awaited, so a request that fails later
      // does not land here; its wording comes from "failed" above.
      void say("error", (error as Error).message);
    }
  };
  // Derived from the draft on each render, so a new service type changes the choices at once. With
  // more than one shape or unit there is a control to choose; with a single one it is shown as
  // plain or read-only text. An optional model also changes the label and drops the placeholder.
  const { shapes, units, isModelOptional } = serviceTypeOf(form.service_type);
  // Binds the plain text fields to the draft by field name. Token prices sit one level deeper, in
  // form.tokens, so they are written out below and copy the other tokens on each change; otherwise
  // typing one price would drop the rest.
  const input = textFieldsOf(form, change);

  // Service type and shape are changed through serviceChange and shapeChange and not by setting
  // one field, because the shape, unit and prices in the draft have to fit the new choice. The
  // parent removes the dialog through onClose, which is why open is fixed to true here.
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      dismissible={!isDirty}
      size="lg"
      hideTitle
      title={base ? "编辑价格（生成新版本）" : "新增模型价格"}
      onSubmit={save}
      footer={
        <Button type="submit" busy={saving.busy}>
          {base ? "保存为新版本" : "保存价格"}
        </Button>
      }
    >
      {/* What is typed while it saves would be lost when the dialog closes. */}
      <fieldset disabled={saving.busy} className="min-w-0 space-y-5">
        <SectionHead
          // The dialog's own close button stands in this corner.
          className="pr-8"
          title={base ? `编辑（生成新版本）：${nameOf(base)}` : "新增模型价格"}
          description="同一 provider + service_type + model + region 的旧有效价格会在保存时自动失效（effective_to 设为此刻），不会产生冲突或需要手动清理。价格历史是追加式的，从不覆盖：下方列表的“编辑”只是把这份表单预填成选中行的值，保存后仍会新增一条版本，原版本自动失效；只有确定从未被实际计费引用过的版本才能用“删除”整行移除。"
          actions={
            base && (
              <Button variant="ghost" size="sm" onClick={onClose}>
                取消编辑
              </Button>
            )
          }
        />
        {base && (
          <Alert>
            编辑（保存后会生成新版本，原版本自动失效，不会覆盖历史记录）——
            修改下方数值后点击保存即可；来源已沿用原版本，出处有变化时请一并更新。
          </Alert>
        )}
        <div className="grid gap-4 md:grid-cols-2">
          <ProviderPicker
            serviceType={form.service_type}
            value={form.provider}
            onValueChange={(provider) => change({ provider })}
          />
          <Field label="Service type">
            <Select
              options={PRICE_SERVICE_TYPE_OPTIONS}
              value={form.service_type}
              onValueChange={(type) => change(serviceChange(type))}
            />
          </Field>
          {input(
            "model",
            `Model${isModelOptional ? "（发音评测无型号概念，可留空）" : "（必填）"}`,
            isModelOptional ? {} : { placeholder: "whisper-large-v3-turbo" },
          )}
          {input("region", "Region（可留空）", { placeholder: "westus2" })}
        </div>
        {shapes.length > 1 ? (
          <Field label="计费方式">
            <RadioGroup
              options={shapes.map((value) => ({ value, label: PRICING_SHAPE_LABELS[value] }))}
              value={form.pricing_shape}
              onValueChange={(shape) => change(shapeChange(form.service_type, shape))}
            />
          </Field>
        ) : (
          <p className="text-sm text-muted-foreground">
            {`计费方式：${PRICING_SHAPE_LABELS[form.pricing_shape]}（该 service type 唯一合法方式，无需选择）`}
          </p>
        )}
        <div className="grid gap-4 md:grid-cols-2">
          {form.pricing_shape === "token_components" ? (
            tokenPriceFields(form.service_type).map(({ field, label }) => (
              <TextField
                key={field}
                label={`${label} $/M`}
                inputMode="decimal"
                placeholder="0.00"
                value={form.tokens[field] ?? ""}
                onText={(text) => change({ tokens: { ...form.tokens, [field]: text } })}
              />
            ))
          ) : (
            <>
              <Field label="Billing unit">
                {units.length > 1 ? (
                  <Select
                    placeholder="请选择"
                    options={units.map((value) => ({ value, label: unitLabel(value) }))}
                    value={form.billing_unit}
                    onValueChange={(billing_unit) => change({ billing_unit })}
                  />
                ) : (
                  <Input readOnly value={unitLabel(form.billing_unit) || "（无合法单位）"} />
                )}
              </Field>
              {input("price_amount_usd", "价格（USD）", { placeholder: "0.04" })}
              {input("price_quantity", "对应数量", { placeholder: "3600" })}
              {input("minimum_billable_quantity", "每次最低计费量", { placeholder: "0" })}
            </>
          )}
        </div>
        {input("charge_multiplier", "计价系数（默认 1，仅影响向用户收取的点数）", {
          placeholder: "1",
          hint: "上方费率永远填供应商官方价；这里的系数是本条计价项自己的加成（如 1.5），与全局利润系数相乘后向用户计点。成本核算与对账仍按官方价，不受此系数影响。",
        })}
        {input("source", "来源（必填 -- 官方定价页链接或依据）", { placeholder: "https://…" })}
      </fieldset>
    </Dialog>
  );
}
