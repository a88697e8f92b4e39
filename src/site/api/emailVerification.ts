import { callService } from "@/api/serviceReply";

const callEmailVerification = (payload: Record<string, string>) =>
  callService("emailVerificationService", payload, { status: "" });

/** Fails with one of the codes "token_not_found", "token_already_used" and "token_expired". */
export const verifyEmailToken = (token: string) =>
  callEmailVerification({ action: "verify", token });

export const getEmailVerificationStatus = () => callEmailVerification({ action: "status" });

export const resendVerificationEmail = () => callEmailVerification({ action: "resend" });
