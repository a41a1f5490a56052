import type { ExtraOf, OperationName, Operations, ReplyOf, RequestOf } from '../../contract/index.ts';
import type { Account } from '../accounts/accounts.ts';
import type { Panel } from '../desk/panel.ts';
import type { AsText } from './query.ts';

type NamesIn<Request> = Request extends unknown ? keyof Request : never;

/**
 * The data of a GET request is always text. The body of a POST request can contain anything, and `read` in
 * body.ts checks it.
 */
type Received<Name extends OperationName> = Operations[Name]['verb'] extends 'GET'
  ? AsText<RequestOf<Name>>
  : { [Key in NamesIn<RequestOf<Name>>]: unknown };

/** A response with other members beside `data`. */
export class WithExtra<Data, Extra> {
  constructor(
    readonly data: Data,
    readonly extra: Extra,
  ) {}
}

/** Thrown by a handler to refuse a request. The message is shown to the user. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
    readonly data: unknown = null,
  ) {
    super(message);
  }
}

/** Operations with the same verb and path share a handler, and its response must suit all of them. */
type SameRoute<Name extends OperationName> = Name extends 'ajax_match_info'
  ? Name | 'getAjaxMatchInfo'
  : Name;

type Reply<Name extends OperationName> = ReplyOf<Name> | WithExtra<ReplyOf<Name>, ExtraOf<Name>>;
type Answer<Name extends OperationName> = Reply<SameRoute<Name>> | Promise<Reply<SameRoute<Name>>>;

/** The sender of a request. */
export interface Origin {
  /** The network address. A whole school may share one. */
  sender: string;
  /** See `isLocalRequest`. */
  isLocal: boolean;
  /** The token of the user's login. */
  token?: string;
}

type Handlers<User> = {
  [Name in OperationName]?: (data: Received<Name>, user: User, origin: Origin) => Answer<Name>;
};

/** The handlers of one area of the server. The user always comes from the token, never from the data. */
export interface Area {
  /** Need no login. The user is defined if the request has a valid token. */
  visitors?: Handlers<Account | undefined>;
  /** Runs before each handler, and refuses requests by throwing. */
  guard?: () => void;
  /** Need a valid token. Without one the app opens its login page. */
  users?: Handlers<Account>;
  /** The area's panel at the desk, the server's admin page. */
  panel?: Panel;
}
