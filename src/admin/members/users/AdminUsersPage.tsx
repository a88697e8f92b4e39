import { useQuery } from "@tanstack/react-query";
import { UserPlus } from "lucide-react";
import { DataTable } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { adminUsersQuery, type AdminUserRecord } from "../api/users";
import { CreateUserDialog } from "./CreateUserDialog";
import { useOpenings } from "./useOpenings";
import { USER_COLUMNS } from "./userColumns";

const rowKey = ({ user_email }: AdminUserRecord) => user_email;

export default function AdminUsersPage() {
  const creation = useOpenings();
  const query = useQuery(adminUsersQuery());
  return (
    <Page
      width="full"
      title="用户管理"
      description="展示所有出现过学习数据的用户邮箱，以及已开通登录的账号"
      actions={
        <Button onClick={() => creation.setOpen(true)}>
          <UserPlus aria-hidden />
          新建用户
        </Button>
      }
    >
      <Loaded query={query} failed={errorFirst("加载失败")} empty={<EmptyState title="暂无用户" />}>
        {(users) => (
          <div className="space-y-5">
            <LoadFailure query={query} failed={errorFirst("加载失败")} />
            <DataTable columns={USER_COLUMNS} rows={users} rowKey={rowKey} />
          </div>
        )}
      </Loaded>
      <CreateUserDialog
        key={creation.count}
        open={creation.isOpen}
        onOpenChange={creation.setOpen}
      />
    </Page>
  );
}
