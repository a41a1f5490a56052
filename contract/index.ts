/*
 * Joins the tables of three servers into one and derives request, reply and response types from an
 * operation's name. Names must differ across the tables, because a later spread replaces an
 * earlier row without a compile error.
 */
import type { ApiResponse } from './operation.ts';
import { appOperations } from './operations/app.ts';
import { appletsOperations } from './operations/applets.ts';
import { esportsOperations } from './operations/esports.ts';

export {
  busyCode,
  profileCode,
  refusedCode,
  roles,
  type ApiResponse,
  type Operation,
  type Role,
} from './operation.ts';

/** Every server operation by the name that pages and handlers use. */
export const operations = { ...appOperations, ...appletsOperations, ...esportsOperations };

export type Operations = typeof operations;
export type OperationName = keyof Operations;

/**
 * `types` is optional, so its `undefined` has to be removed first: under strict null checks,
 * `['request']` could not be indexed otherwise.
 */
type TypesOf<Name extends OperationName> = NonNullable<Operations[Name]['types']>;
export type RequestOf<Name extends OperationName> = TypesOf<Name>['request'];
export type ReplyOf<Name extends OperationName> = TypesOf<Name>['reply'];
export type ExtraOf<Name extends OperationName> = TypesOf<Name>['extra'];
export type ResponseOf<Name extends OperationName> = ApiResponse<ReplyOf<Name>, ExtraOf<Name>>;
