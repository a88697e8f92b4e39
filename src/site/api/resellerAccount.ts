import { callService } from "@/api/serviceReply";

export interface ResellerAccount {
  display_name: string;
  level_name: string;
  balance_cents: number;
  /** "controlled" keeps the codes masked; the service hands them to customers. */
  code_visibility: "open" | "controlled";
  can_email_delivery: boolean;
  /** "active" for an account in use. */
  status: string;
}

export const getMyResellerAccount = () =>
  callService<{ account: ResellerAccount | null }>("resellerConsoleService", {
    action: "myAccount",
  });
