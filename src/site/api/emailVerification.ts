import { queryOptions } from "@tanstack/react-query";
import { withDeadline } from "@/api/deadline";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const callEmailVerification = (payload: Record<string, string>) =>
  callService("emailVerificationService", payload, { status: "" });

/** Fails with one of the codes "token_not_found", "token_already_used" and "token_expired". */
export const verifyEmailToken = (token: string) =>
  withDeadline(callEmailVerification({ action: "verify", token }));

export const emailVerificationQuery = () =>
  queryOptions({
    queryKey: ["emailVerificationStatus"],
    queryFn: () => callEmailVerification({ action: "status" }),
    staleTime: 30_000,
    // The link in the mail opens another tab.
    refetchOnWindowFocus: "always",
  });

export const verificationEmailWrite = write(() => callEmailVerification({ action: "resend" }));
