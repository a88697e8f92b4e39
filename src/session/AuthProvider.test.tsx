// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { AuthProvider, useAuth, type AuthContextValue } from "./AuthProvider";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

test("a record of the person that comes late takes no later one back", async () => {
  const answers: ((response: Response) => void)[] = [];
  vi.stubGlobal("fetch", () => new Promise<Response>((resolve) => answers.push(resolve)));
  const answer = (place: number, full_name: string) =>
    act(async () => {
      answers[place]?.(Response.json({ user: { email: "free@example.com", full_name } }));
      await new Promise((resolve) => setTimeout(resolve, 20));
    });

  let auth!: AuthContextValue;
  function Screen() {
    auth = useAuth();
    return null;
  }
  const root = createRoot(document.createElement("div"));
  const screen = (
    <AuthProvider>
      <Screen />
    </AuthProvider>
  );
  await act(async () => root.render(screen));
  await answer(0, "as it was");

  void auth.refreshUser();
  void auth.refreshUser();
  await answer(2, "as it is");
  expect(auth.user?.full_name).toBe("as it is");
  await answer(1, "as it was");
  expect(auth.user?.full_name).toBe("as it is");
});
