import { withDeadline } from "@/api/deadline";
import { RequestError } from "@/api/request";
import { errorBody } from "@/api/serviceError";
import { newRequestId } from "@/platform/ids";
import { isRefusal } from "../../practice/coach/uploadFailure";
import type { RolePlayParts, Step } from "./rolePlayParts";
import { classifySceneError } from "./sceneErrors";

/** From the chosen role to the script. */
export function createRunSteps({ client, onWalletSignal }: RolePlayParts) {
  /** The same start is the same run, however often it is asked for. */
  let request: { role: string; id: string } | null = null;

  async function issueRun({ state, isCurrent, tell }: Step): Promise<void> {
    const role = state().selectedRoleKey ?? "";
    if (request?.role !== role) request = { role, id: newRequestId() };
    const issued = client.issueRun({ requestId: request.id, learnerRoleKey: role });
    try {
      const run = await withDeadline(issued);
      if (!run?.run_token) throw new RequestError("", 200, run, "RUN_RESPONSE_INVALID");
      tell({ type: "RUN_ISSUED", runToken: run.run_token });
    } catch (error) {
      onWalletSignal(errorBody(error));
      // Without an answer it may have been issued all the same.
      if (isCurrent() && isRefusal(error)) request = null;
      tell({ type: "RUN_FAILED", error: classifySceneError(error) });
    }
  }

  async function loadScript({ state, isCurrent, tell }: Step): Promise<void> {
    const asked = client.getScript({ runToken: state().runToken ?? "" });
    try {
      const script = await withDeadline(asked);
      if (!script.practice_role) throw new RequestError("", 200, script, "SCRIPT_RESPONSE_INVALID");
      tell({ type: "SCRIPT_LOADED", script });
    } catch (cause) {
      const error = classifySceneError(cause);
      // The same request would bring back the run that is over.
      if (isCurrent() && error.recovery === "restart_run") request = null;
      tell({ type: "SCRIPT_FAILED", error });
    }
  }

  return {
    issueRun,
    loadScript,
    /** The next start is a run of its own. */
    forgetRun: () => {
      request = null;
    },
  };
}
