import { useCallback, useState, type ReactNode } from "react";
import { getMembershipUpsellMessage } from "./membershipUpsell";
import { MembershipUpsellDialog } from "./MembershipUpsellDialog";

interface Upsell {
  /** An empty text shows the dialog's default description. */
  showUpsell: (description: string) => void;
  /** Opens the dialog when the error means that a membership is required; tells whether it did. */
  offerUpgrade: (error: unknown, options?: { trustBareStatus?: boolean }) => boolean;
  upsellDialog: ReactNode;
}

export function useUpsell(): Upsell {
  // The text stays while the dialog closes, so that it does not change under the reader's eyes.
  const [state, setState] = useState({ open: false, description: "" });

  const showUpsell = useCallback(
    (description: string) => setState({ open: true, description }),
    [],
  );
  const offerUpgrade = useCallback<Upsell["offerUpgrade"]>(
    (error, options) => {
      const message = getMembershipUpsellMessage(error, options);
      if (message === null) return false;
      showUpsell(message);
      return true;
    },
    [showUpsell],
  );

  return {
    showUpsell,
    offerUpgrade,
    upsellDialog: (
      <MembershipUpsellDialog
        open={state.open}
        onOpenChange={(open) => setState((current) => ({ ...current, open }))}
        description={state.description}
      />
    ),
  };
}
