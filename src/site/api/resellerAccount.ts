import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";

const resellerAccount = {
  /** "active" for an account in use. */
  status: "",
  /** "open" shows the codes; otherwise they stay masked, and the service hands them to customers. */
  code_visibility: "",
  ...maybe({ display_name: "", level_name: "", balance_cents: 0 }),
};

type ResellerAccount = typeof resellerAccount & { can_email_delivery?: boolean };

export const getMyResellerAccount = () =>
  callService<{ account: ResellerAccount | null }>(
    "resellerConsoleService",
    { action: "myAccount" },
    { account: resellerAccount },
  );

export const resellerAccountQuery = () =>
  queryOptions({
    queryKey: ["myResellerAccount"],
    queryFn: async () => (await getMyResellerAccount()).account ?? null,
    retry: false,
  });
