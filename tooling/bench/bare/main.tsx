import { QueryClient, QueryClientProvider, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { createRoot } from "react-dom/client";
import { BrowserRouter, Route, Routes } from "react-router";

/** The least that the application's stack can show: what a page costs before we add anything. */
function BareForm() {
  const [email, setEmail] = useState("");
  const { isSuccess } = useQuery({
    queryKey: ["session"],
    queryFn: () => fetch("/api/auth/me").then(({ status }) => status),
  });
  return isSuccess ? (
    <input type="email" value={email} onChange={(event) => setEmail(event.target.value)} />
  ) : null;
}

const root = document.getElementById("root");
if (root) {
  createRoot(root).render(
    <QueryClientProvider client={new QueryClient()}>
      <BrowserRouter>
        <Routes>
          <Route path="*" element={<BareForm />} />
        </Routes>
      </BrowserRouter>
    </QueryClientProvider>,
  );
}
