/*
 * Shows whether the key that encrypts activation codes is configured, and offers to generate one
 * if it is not. The panel tells three results of the query apart: undefined is not read yet, null
 * is an answer without a status, and an object carries the details. Only a configured status leads
 * to the facts; null and an unconfigured status both lead to the generation part.
 */
import { useQuery } from "@tanstack/react-query";
import { KeyRound } from "lucide-react";
import { errorFirst } from "@/admin/kit/errorText";
import { formatMinute } from "@/i18n/dates";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import {
  entitlementKeyCreation,
  entitlementKeyQuery,
  type EntitlementKeyStatus,
} from "../api/resellers";

/**
 * Describes a configured key without showing it: only its origin, its last four characters and its
 * time of creation are printed.
 */
function KeyFacts({ source, last4, created_at, issued_code_count }: EntitlementKeyStatus) {
  // Absent facts stay in the array as falsy values and are filtered out before joining, so no
  // stray separator appears. With last4 but no created_at the line has two parts and one dot
  // between them.
  const facts = [
    `来源：${source === "env" ? "服务器环境变量（优先于后台配置）" : "后台生成，加密存储于数据库"}`,
    last4 && `末四位 ${last4}`,
    created_at && formatMinute(created_at),
  ];
  return (
    <div className="text-sm">
      <p>{facts.filter(Boolean).join(" · ")}</p>
      <p className="text-muted-foreground">
        {`已用该密钥加密的激活码：${issued_code_count ?? 0} 张。密钥不可更换——更换会使这些码全部无法解密。`}
      </p>
    </div>
  );
}

/**
 * Generation needs an explicit can_generate of true. An explicit false also explains itself with
 * the number of codes tied to an older key; a null status merely leaves the button disabled, since
 * there is no reason to print.
 */
function MissingKey({ status }: { status: EntitlementKeyStatus | null }) {
  const creation = useAction(entitlementKeyCreation, {
    done: "激活码加密密钥已生成",
    failed: errorFirst("生成失败"),
  });
  return (
    <>
      <Alert variant="destructive">
        {
          "尚未配置密钥，代理商采购会直接失败（Entitlement code encryption is not configured）。 生成后**不可更换**：所有激活码的密文都绑定这一把密钥。它会用服务器的设置密钥加密后存入数据库，明文不会显示、也不会返回给浏览器。"
        }
      </Alert>
      {status?.can_generate === false && (
        <p className="text-sm text-muted-foreground">
          {`当前无法在此生成：已有 ${status.issued_code_count ?? 0} 张激活码使用旧密钥加密。`}
        </p>
      )}
      <Button
        once
        busy={creation.busy}
        disabled={status?.can_generate !== true}
        onClick={() => creation.run()}
      >
        <KeyRound aria-hidden />
        生成密钥
      </Button>
    </>
  );
}

/** The one key with which activation codes are stored. */
export function EntitlementKeyPanel() {
  const query = useQuery(entitlementKeyQuery());
  // After a failed first read the status is still undefined but no longer pending, so just the
  // error shows and no key can be generated on a guess.
  const { data: status, isPending } = query;
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title={
            <>
              激活码加密密钥
              {status && (
                <Badge variant={status.configured ? "default" : "destructive"}>
                  {status.configured ? "已配置" : "未配置"}
                </Badge>
              )}
            </>
          }
        />
        <FailedLoads queries={[query]}>密钥状态读取失败</FailedLoads>
        {isPending && (
          <p className="flex items-center gap-2 text-sm text-muted-foreground">
            <Spinner />
            读取密钥状态…
          </p>
        )}
        {status?.configured && <KeyFacts {...status} />}
        {status !== undefined && !status?.configured && <MissingKey status={status} />}
      </CardContent>
    </Card>
  );
}
