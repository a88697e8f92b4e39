import { invokeFunction, type Payload } from "@/api/localApi";
import { ServiceError } from "@/api/serviceError";
import { unwrapServiceReply } from "@/api/serviceReply";
import type { OptionDisplaySource } from "@/study/questions/optionDisplay";
