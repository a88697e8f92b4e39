/*
 * Loads the reseller levels first and then shows the key panel, the levels, the pricing of one
 * chosen level and the accounts. The levels are read once here and passed down, so the sections
 * that need them work from the same list. Which level is being priced is held here too, because
 * one section chooses it and another displays it.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { Parts } from "@/ui/ErrorBoundary";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { resellerLevelsQuery } from "../api/resellers";
import { EntitlementKeyPanel } from "./EntitlementKeyPanel";
import { LevelProductPricingSection } from "./LevelProductPricingSection";
import { ResellerAccountsSection } from "./ResellerAccountsSection";
import { ResellerLevelsSection } from "./ResellerLevelsSection";

export default function AdminResellersPage() {
  const levelsQuery = useQuery(resellerLevelsQuery());
  // Undefined means no level has been chosen, and the pricing section is absent. The code doubles
  // as that section's key: choosing another level remounts it, so prices typed for one level
  // cannot end up under the next.
  const [priced, setPriced] = useState<string>();
  return (
    <Page
      width="full"
      title="代理商体系"
      description="代理级别、每级别卡券商城会员卡的可购范围与代理价、代理账号与预充值余额。"
    >
      <Loaded query={levelsQuery} failed={errorFirst("加载失败")}>
        {(levels) => (
          <div className="space-y-10">
            <Parts>
              <EntitlementKeyPanel />
              <ResellerLevelsSection levels={levels} priced={priced} onPrice={setPriced} />
              {priced !== undefined && (
                <LevelProductPricingSection key={priced} levelCode={priced} />
              )}
              <ResellerAccountsSection levels={levels} />
            </Parts>
          </div>
        )}
      </Loaded>
    </Page>
  );
}
