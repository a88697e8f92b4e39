import type { FormEvent } from "react";
import { asText } from "@/api/readLike";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Disclosure } from "@/ui/Disclosure";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";
import {
  buildSampleTemplateVariables,
  isNumericVariable,
  parseJsonObjectText,
  parseTemplateVariableSpecs,
  sampleTemplateVariableValue,
  templateVariableLabel,
  withTestVariable,
} from "./templateVariables";

interface TestVariablesProps {
  declaration: string;
  /** A JSON object, as text: it can be edited as a whole too. */
  values: string;
  onValues: (values: string) => void;
  disabled: boolean;
  address: string;
  onAddress: (address: string) => void;
  isSending: boolean;
  onSend: () => void;
  isRendering: boolean;
  onRender: () => void;
}

export function TestVariables(props: TestVariablesProps) {
  const { declaration, values, onValues, disabled, address, onAddress } = props;
  const { isSending, onSend, isRendering, onRender } = props;
  const specs = parseTemplateVariableSpecs(declaration);
  const known = parseJsonObjectText(values);
  const send = (event: FormEvent) => {
    event.preventDefault();
    onSend();
  };
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title="测试变量"
          description="通常只需要填写下面的字段，不需要手写 JSON。带 * 的变量必须填写。"
          actions={
            <Button
              variant="outline"
              size="sm"
              disabled={disabled}
              onClick={() => onValues(buildSampleTemplateVariables(declaration))}
            >
              恢复示例
            </Button>
          }
        />
        {specs.length === 0 && (
          <p className="text-sm text-muted-foreground">
            当前 Template 没有声明变量。需要传入变量时，请展开下面的“高级 JSON”。
          </p>
        )}
        <div className="grid gap-4 md:grid-cols-2">
          {specs.map(({ key, required = false }, index) => (
            <Field
              // A declaration may name one variable twice while it is being typed.
              key={`${key}-${index}`}
              label={
                <>
                  {templateVariableLabel(key)} <code className="font-normal">{key}</code>
                </>
              }
              required={required}
            >
              <Input
                type={isNumericVariable(key) ? "number" : "text"}
                step="any"
                autoComplete="off"
                placeholder={String(sampleTemplateVariableValue(key))}
                value={asText(known?.[key])}
                onChange={({ target }) => onValues(withTestVariable(values, key, target.value))}
              />
            </Field>
          ))}
        </div>
        <Disclosure title="高级 JSON（可选）">
          <Textarea
            aria-label="高级 JSON（可选）"
            rows={5}
            spellCheck={false}
            className="font-mono text-sm"
            value={values}
            onChange={({ target }) => onValues(target.value)}
          />
        </Disclosure>
        <form onSubmit={send} className="flex flex-wrap gap-2.5">
          <Input
            type="email"
            aria-label="测试收件地址"
            autoComplete="off"
            placeholder="admin@example.com"
            className="min-w-48 flex-1"
            value={address}
            onChange={({ target }) => onAddress(target.value)}
          />
          <Button type="submit" variant="outline" once busy={isSending} disabled={disabled}>
            {isSending ? "发送中…" : "Test Send"}
          </Button>
          <Button busy={isRendering} disabled={disabled} onClick={onRender}>
            {isRendering ? "生成中…" : "生成可视化预览"}
          </Button>
        </form>
        <p className="text-xs text-muted-foreground">
          Preview 只调用渲染接口；Test Send 才会调用 Provider 发送邮件。
        </p>
      </CardContent>
    </Card>
  );
}
