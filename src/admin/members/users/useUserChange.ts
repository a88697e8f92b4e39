import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { userWrite } from "../api/users";

interface Outcome {
  failed: (error: Error) => string;
  onReread?: () => void;
}

/** An administrator's own account may be the one: its name stands above, and its role opens the console. */
export function useUserChange(outcome: Outcome) {
  const { user, refreshUser } = useAuth();
  return useAction(userWrite, {
    ...outcome,
    onDone: (_, { email }) => {
      if (email === user?.email) void refreshUser();
    },
  });
}
