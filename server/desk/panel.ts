import type { FastifyInstance } from 'fastify';

/** The part of one area on the desk, the server's admin page. */
export interface Panel {
  /** The panel's name in addresses. `GET /desk/<name>` returns its lines as text. */
  name: string;
  title: string;
  /** The current state, read again for each request. */
  lines?: () => string[];
  /** Returns the text for `GET /desk/<name>?…`, for tests that need a single value. */
  find?: (query: Record<string, string | undefined>, origin: string) => string | undefined;
  /** Texts that the desk draws as QR codes for phones. Addresses in them begin with `origin`. */
  codes?: (origin: string) => { name: string; label: string; text: string }[];
  /** `POST /desk/<name>/<key>` has the same effect as a click. */
  controls?: Record<string, Control>;
  /** Controls for rare cases, which the page hides under "More". */
  more?: Record<string, Control>;
  /** Further pages below `/desk/<name>/`, with the same access rules as the desk. */
  pages?: (desk: FastifyInstance) => void;
  /** The panel takes the full width, with its controls beside its lines. */
  isWide?: boolean;
}

/** A POST with `on` set to "true" or "false" turns the switch. */
export interface Switch {
  label: string;
  /** The current effect of the switch. */
  note?: () => string;
  isOn: () => boolean;
  turn: (on: boolean) => void;
}

/** If a POST leaves out a field, the field keeps its current value. */
export interface Field {
  label: string;
  value?: () => string;
  /** The field has several lines. */
  long?: boolean;
  /** The allowed values with their names. */
  choices?: () => (readonly [value: string, name: string])[];
  /** The page does not show the field, because its value has already been chosen. Tests may send another value. */
  hidden?: boolean;
}

export interface Form {
  label: string;
  fields: Record<string, Field>;
  /** The effect that a click would have now. */
  note?: () => string;
  /** A warning that the page shows before it asks for a second click. */
  ask?: () => string;
  /** When this returns false, the page hides the form. */
  isShown?: () => boolean;
  /** Throws a `Refusal` with the reason when the action is not possible. */
  press: (input: Record<string, string>) => void | Promise<void>;
}

export type Control = Switch | Form;

/** Creates a form whose handler gets the fields by name, with types. */
export const form = <Name extends string>(
  label: string,
  fields: Record<Name, Field>,
  press: (input: Record<Name, string>) => void | Promise<void>,
  more: Pick<Form, 'note' | 'ask' | 'isShown'> = {},
): Form => ({ label, fields, press, ...more });

export const button = (label: string, press: () => void | Promise<void>) => form(label, {}, press);
