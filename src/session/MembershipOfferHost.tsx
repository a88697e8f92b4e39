import { Suspense, useEffect, useState, useSyncExternalStore } from "react";
import { useLocation } from "react-router";
import { MembershipOfferDialog, membershipOffer } from "./membershipOffer";

const close = () => membershipOffer.set({ ...membershipOffer.get(), open: false });

/** The one place where the offer appears; `offerMembership` opens it. */
export function MembershipOfferHost() {
  const { pathname } = useLocation();
  const { open, description } = useSyncExternalStore(
    membershipOffer.subscribe,
    membershipOffer.get,
  );
  // Its code comes with the first offer, and it stays for the closing movement.
  const [isNeeded, setNeeded] = useState(false);
  if (open && !isNeeded) setNeeded(true);
  // An offer belongs to the page that made it.
  useEffect(() => close, [pathname]);

  return (
    isNeeded && (
      <Suspense>
        <MembershipOfferDialog open={open} onOpenChange={close} description={description} />
      </Suspense>
    )
  );
}
