import type { ExtraOf, OperationName, Operations, ReplyOf, RequestOf } from '../../contract/index.ts';
import type { Account } from '../accounts/accounts.ts';
import type { Panel } from '../desk/panel.ts';
import type { AsText } from './query.ts';

type NamesIn<Request> = Request extends unknown ? keyof Request : never;

/** A GET brings text. In the body of a POST anything may stand: `read` in body.ts tells what it has to be. */
type Received<Name extends OperationName> = Operations[Name]['verb'] extends 'GET'
  ? AsText<RequestOf<Name>>
  : { [Key in NamesIn<RequestOf<Name>>]: unknown };

/** A reply that carries members beside `data`. */
export class WithExtra<Data, Extra> {
  constructor(
    readonly data: Data,
    readonly extra: Extra,
  ) {}
}

/** Thrown by a handler to refuse a call; the message is shown to the user. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 400,
    readonly data: unknown = null,
  ) {
    super(message);
  }
}

/** Operations that share verb and path have one handler, which answers what was asked of any of them. */
type SameRoute<Name extends OperationName> = Name extends 'ajax_match_info'
  ? Name | 'getAjaxMatchInfo'
  : Name;

type Reply<Name extends OperationName> = ReplyOf<Name> | WithExtra<ReplyOf<Name>, ExtraOf<Name>>;
type Answer<Name extends OperationName> = Reply<SameRoute<Name>> | Promise<Reply<SameRoute<Name>>>;

/** Where a call comes from. */
export interface Origin {
  /** The network address: one device, or a whole school. */
  sender: string;
  /** See `isLocalRequest`. */
  isLocal: boolean;
  /** The login with which the user asks. */
  token?: string;
}

type Handlers<User> = {
  [Name in OperationName]?: (data: Received<Name>, user: User, origin: Origin) => Answer<Name>;
};

/** What one area of the server answers. The user always comes from the token, never from the data. */
export interface Area {
  /** Open to everybody; the user is there when a valid token came along. */
  visitors?: Handlers<Account | undefined>;
  /** Comes before every handler, and refuses calls by throwing. */
  guard?: () => void;
  /** Only with a valid token; without one the app is sent to its login page. */
  users?: Handlers<Account>;
  /** What whoever runs the server sees of the area at the desk. */
  panel?: Panel;
}
