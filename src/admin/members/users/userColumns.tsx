import { Crown, KeyRound, LogIn } from "lucide-react";
import type { ComponentType, ReactNode } from "react";
import { Breakable } from "@/admin/kit/Breakable";
import type { Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { formatMinute } from "@/i18n/dates";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Select } from "@/ui/Select";
import { BASE_TIER, type AdminUserRecord } from "../api/users";
import { CreateUserDialog } from "./CreateUserDialog";
import { MembershipDialog } from "./MembershipDialog";
import { ResetPasswordDialog } from "./ResetPasswordDialog";
import { useOpenings } from "./useOpenings";
import { UserNameCell } from "./UserNameCell";
import { useUserChange } from "./useUserChange";

const CHOICES = {
  role: ["user", "admin"].map((value) => ({ value, label: value })),
  status: ["active", "disabled"].map((value) => ({ value, label: value })),
};

interface ChoiceCellProps {
  user: AdminUserRecord;
  field: keyof typeof CHOICES;
  label: string;
}

function ChoiceCell({ user, field, label }: ChoiceCellProps) {
  const save = useUserChange({ failed: errorFirst("更新失败") });
  return (
    <Select
      size="sm"
      className="w-26"
      placeholder="—"
      aria-label={`${label}：${user.user_email}`}
      disabled={save.busy}
      options={CHOICES[field]}
      value={user[field] ?? ""}
      onValueChange={(value) => save.run({ email: user.user_email, [field]: value })}
    />
  );
}

interface DialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  user: AdminUserRecord;
}

interface OpenerProps {
  user: AdminUserRecord;
  Dialog: ComponentType<DialogProps>;
  variant?: "outline" | "ghost";
  /** What it shows stands in two lines, which leaves room for the other columns. */
  isStacked?: boolean;
  children: ReactNode;
}

/** The dialog comes with its first opening: there may be thousands of rows. */
function Opener({ user, Dialog, variant = "outline", isStacked, children }: OpenerProps) {
  const { isOpen, count, setOpen } = useOpenings();
  return (
    <>
      <Button
        variant={variant}
        size="sm"
        className={cn(isStacked && "h-auto min-h-9 flex-col items-start gap-0.5 px-2 py-1")}
        onClick={() => setOpen(true)}
      >
        {children}
      </Button>
      {count > 0 && <Dialog key={count} open={isOpen} onOpenChange={setOpen} user={user} />}
    </>
  );
}

function MembershipCell({ user }: { user: AdminUserRecord }) {
  const { membership_tier_code, membership_tier_name, membership_expires_at } = user;
  const tier = membership_tier_code || BASE_TIER;
  const isMember = tier !== BASE_TIER;
  return (
    <Opener user={user} Dialog={MembershipDialog} variant="ghost" isStacked>
      <Badge variant={isMember ? "default" : "outline"}>
        {isMember && <Crown aria-hidden />}
        {membership_tier_name || tier}
      </Badge>
      {membership_expires_at && (
        <span className="text-xs font-normal text-muted-foreground">
          {`至 ${formatMinute(membership_expires_at)}`}
        </span>
      )}
    </Opener>
  );
}

/** An address without a login has nothing but itself. */
const ofAccounts = (
  title: string,
  cell: (user: AdminUserRecord) => ReactNode,
): Column<AdminUserRecord> => ({
  title,
  cell: (user) => (user.has_login === true ? cell(user) : "—"),
  className: "whitespace-nowrap",
});

export const USER_COLUMNS: readonly Column<AdminUserRecord>[] = [
  {
    title: "邮箱",
    cell: ({ user_email, has_login }) => (
      <span className="flex items-center gap-2">
        <span>
          <Breakable text={user_email} />
        </span>
        {has_login !== true && <Badge variant="outline">未开通登录</Badge>}
      </span>
    ),
  },
  ofAccounts("姓名", (user) => <UserNameCell user={user} />),
  ofAccounts("角色", (user) => <ChoiceCell user={user} field="role" label="角色" />),
  ofAccounts("状态", (user) => <ChoiceCell user={user} field="status" label="状态" />),
  ofAccounts("会员等级", (user) => <MembershipCell user={user} />),
  ofAccounts("创建时间", ({ created_at }) => formatMinute(created_at)),
  ofAccounts("更新时间", ({ updated_at }) => formatMinute(updated_at)),
  {
    title: "操作",
    stays: "right-0",
    cell: (user) =>
      user.has_login === true ? (
        <Opener user={user} Dialog={ResetPasswordDialog}>
          <KeyRound aria-hidden />
          重置密码
        </Opener>
      ) : (
        <Opener user={user} Dialog={CreateUserDialog}>
          <LogIn aria-hidden />
          启用登录
        </Opener>
      ),
  },
];
