import { Page } from "@/ui/Page";
import { ProvidersView } from "./ProvidersView";

export default function AdminEmailProvidersPage() {
  return (
    <Page width="wide">
      <ProvidersView />
    </Page>
  );
}
