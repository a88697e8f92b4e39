/*
 * Shows the cards and discounts of the signed-in user, with a field for redeeming codes above
 * them. The user's email keys both queries, while a third query tells whether gifting is switched
 * on. After a checkout the card query repeats for a short while, so that the new card appears
 * without a reload. Demo sessions read neither list and see the empty state.
 */
import { useQuery } from "@tanstack/react-query";
import { Store, TicketCheck } from "lucide-react";
import { useState } from "react";
import { Link, useLocation, useSearchParams } from "react-router";
import { isRecord } from "@/api/readLike";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { GrowingList } from "@/ui/GrowingList";
import { FailedLoads, Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Skeleton } from "@/ui/Skeleton";
import { myCardsQuery, myDiscountsQuery, storeEnabledQuery } from "../api/storeService";
import { DiscountList } from "./DiscountList";
import { MyCardRow } from "./MyCardRow";
import { RedeemCodeCard } from "./RedeemCodeCard";

/** It takes the backend some seconds to issue a card that was paid for. */
const EXPECTED_WITHIN_MS = 30_000;

export default function MyCardsPage() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const [address] = useSearchParams();
  const state: unknown = useLocation().state;
  // Two ways lead here after a purchase: a full page load with ?checkout=success, or a navigation
  // inside the app that carries isCardExpected in its state. The state is unknown data, so its
  // shape is tested before it is read.
  const isExpecting =
    address.get("checkout") === "success" || (isRecord(state) && state.isCardExpected === true);
  // Kept in state so that later renders do not move the start of the waiting time. If the page
  // opens at 5,000 ms, the card query repeats every 2 seconds until the clock reaches 35,000; then
  // the interval becomes false and the polling stops.
  const [openedAt] = useState(() => performance.now());
  const email = user?.email ?? "";
  // Without an email there is nobody to ask for, so both personal queries stay off and the page
  // shows the empty state instead of a skeleton.
  const enabled = email !== "" && !isDemoSession;
  const cards = useQuery({
    ...myCardsQuery(email),
    enabled,
    // A card that was just paid for comes into sight by itself.
    refetchInterval: () => isExpecting && performance.now() - openedAt < EXPECTED_WITHIN_MS && 2000,
  });
  const discounts = useQuery({ ...myDiscountsQuery(email), enabled });
  const switches = useQuery(storeEnabledQuery());
  // Stays false while the switches are loading or after they failed, so giving is offered only on
  // a definite yes.
  const canGive = switches.data?.gifting_enabled === true && !isDemoSession;
  const noCards = <EmptyState icon={<TicketCheck />} title={t("myCards.empty")} />;

  return (
    <Page
      title={t("myCards.title")}
      description={t("myCards.subtitle")}
      actions={
        <Button asChild variant="outline">
          <Link to="/store">
            <Store aria-hidden />
            {t("store.title")}
          </Link>
        </Button>
      }
    >
      <div className="flex flex-col gap-4 md:gap-5">
        {!isDemoSession && <RedeemCodeCard />}
        {isExpecting && <Alert variant="success">{t("myCards.checkoutSuccess")}</Alert>}
        {enabled ? (
          <Loaded
            query={cards}
            waiting={<Skeleton className="h-40 rounded-2xl" />}
            failed={() => <FailedLoads queries={[cards, discounts, switches]} />}
            empty={noCards}
          >
            {(list) => (
              <GrowingList items={list} className="flex flex-col gap-4 md:gap-5">
                {(card) => <MyCardRow card={card} canGive={canGive} />}
              </GrowingList>
            )}
          </Loaded>
        ) : (
          noCards
        )}
        {/* Without the switches no card can be given. */}
        {cards.data && <FailedLoads queries={[discounts, switches]} />}
        {discounts.data && discounts.data.length > 0 && <DiscountList discounts={discounts.data} />}
      </div>
    </Page>
  );
}
