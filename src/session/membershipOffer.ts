import { useEffect, useMemo } from "react";
import { createStore } from "@/platform/store";
import { lazyPart } from "@/ui/lazyPart";
import { useIsShown } from "@/ui/useIsShown";
import { getMembershipUpsellMessage } from "./membershipUpsell";

interface MembershipOfferState {
  open: boolean;
  /** Stays while the dialog closes, so that it does not change under the reader's eyes. */
  description: string;
}

export const MembershipOfferDialog = lazyPart(
  async () => (await import("./MembershipUpsellDialog")).MembershipUpsellDialog,
);

export const membershipOffer = createStore<MembershipOfferState>({ open: false, description: "" });

/** Offers a membership above whatever is open, unless the screen that asks for it has gone. */
export function useMembershipOffer() {
  const isShown = useIsShown();
  // The offer answers a press, and must not wait for its code then.
  useEffect(() => void MembershipOfferDialog.preload(), []);
  return useMemo(() => {
    /** An empty text shows the usual description. */
    const offerMembership = (description: string) => {
      if (isShown.current) membershipOffer.set({ open: true, description });
    };
    /** The same when the error means that a membership is required; tells whether it does. */
    const offerMembershipFor = (error: unknown, options?: { trustBareStatus?: boolean }) => {
      const message = getMembershipUpsellMessage(error, options);
      if (message !== null) offerMembership(message);
      return message !== null;
    };
    return { offerMembership, offerMembershipFor };
  }, [isShown]);
}
