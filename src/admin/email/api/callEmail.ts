/*
 * Sends an action's name with its fields to adminEmailService; callFor also passes an example of
 * the reply.
 */
import { callForContent, callService } from "@/api/serviceReply";

export const call = (action: string, fields: object = {}) =>
  callForContent("adminEmailService", { action, ...fields });

export const callFor = <T extends object>(action: string, fields: object, example: T) =>
  callService("adminEmailService", { action, ...fields }, example);
