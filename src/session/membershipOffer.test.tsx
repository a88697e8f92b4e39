// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { membershipOffer, useMembershipOffer } from "./membershipOffer";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

test("a refusal that comes after its screen has gone makes no offer on the next one", async () => {
  let offer!: ReturnType<typeof useMembershipOffer>;
  function Screen() {
    offer = useMembershipOffer();
    return null;
  }
  const root = createRoot(document.createElement("div"));
  const refusal = { data: { membership_required: true, message: "Members only" } };
  await act(async () => root.render(<Screen />));
  await act(async () => root.render(null));
  expect(offer.offerMembershipFor(refusal)).toBe(true);
  expect(membershipOffer.get().open).toBe(false);

  await act(async () => root.render(<Screen />));
  offer.offerMembershipFor(refusal);
  expect(membershipOffer.get()).toEqual({ open: true, description: "Members only" });
});
