/*
 * Renders the admin card for the membership gift that newly registered users receive. The query
 * supplies the stored record, the draft holds the edits laid over it, and the save action sends
 * the whole record and then marks what was sent as saved. Until the record has arrived, the switch
 * and the product select are not rendered and the save button stays disabled. A gift that is
 * switched on without a product cannot be saved, while one that is switched off can.
 */
import { useQuery } from "@tanstack/react-query";
import { messageFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { PillButton } from "@/admin/kit/TogglePill";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { registrationGiftQuery, registrationGiftWrite } from "../api/entitlements";

/** What is chosen here stays unsaved for as long as other sections of the page read their data again. */
export function RegistrationGift() {
  const query = useQuery({ ...registrationGiftQuery(), ...SAVED_WHOLE });
  const { data } = query;
  // Before the record is read, and wherever it lacks a value, the fields fall back to false and an
  // empty string. The empty string matches the select's placeholder option, and the save button
  // turns it back into null.
  const draft = useDraft({
    enabled: data?.enabled === true,
    product_code: data?.product_code ?? "",
  });
  const { value, change } = draft;
  const save = useAction(registrationGiftWrite, {
    done: "注册赠送设置已保存",
    failed: messageFirst("注册赠送设置保存失败"),
    // Marks the values that were sent, not the reply. A null product_code becomes an empty string
    // again, the form in which the draft holds it.
    onDone: (_reply, { enabled, product_code }) =>
      draft.markSaved({ enabled, product_code: product_code ?? "" }),
  });
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title="新注册会员赠送"
          description="开启后仅生成并发送绑定注册邮箱的激活码；新用户必须在“会员状态”中自行激活，不会自动开通会员。"
        />
        <FailedLoads queries={[query]}>加载失败</FailedLoads>
        <div className="flex flex-wrap items-center gap-3">
          {/* An unknown state is not "off". */}
          {data && (
            <>
              <PillButton on={value.enabled} onClick={() => change({ enabled: !value.enabled })}>
                {value.enabled ? "已开启" : "已关闭"}
              </PillButton>
              <Select
                aria-label="选择赠送会员商品"
                className="w-72"
                options={[
                  { value: "", label: "请选择会员商品" },
                  ...(data.products ?? []).map(({ product_code, product_name, is_active }) => ({
                    value: product_code,
                    label: `${product_name}（${product_code}${is_active === false ? "，已下架" : ""}）`,
                  })),
                ]}
                value={value.product_code}
                onValueChange={(product_code) => change({ product_code })}
              />
            </>
          )}
          <Button
            variant="outline"
            once
            busy={save.busy}
            // The record is replaced whole: before it has been read, a save would switch it off.
            disabled={!data || (value.enabled && !value.product_code)}
            onClick={() => save.run({ ...value, product_code: value.product_code || null })}
          >
            保存设置
          </Button>
        </div>
      </CardContent>
    </Card>
  );
}
