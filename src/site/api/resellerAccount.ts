import { callService } from "@/api/serviceReply";
export const getMyResellerAccount = () => callService<{ account: { status: string } }>("resellerConsoleService", { action: "myAccount" });
