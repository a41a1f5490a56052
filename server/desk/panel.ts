import type { FastifyInstance } from 'fastify';

/** What one area puts on the desk, where whoever runs the server sees and steers it. */
export interface Panel {
  /** Its place in the address: `/desk/<name>` answers its lines as text. */
  name: string;
  title: string;
  /** What there is to know at this moment; asked afresh for every look. */
  lines?: () => string[];
  /** Answers `/desk/<name>?…` as text, for tests that want one value. */
  find?: (query: Record<string, string | undefined>, origin: string) => string | undefined;
  /** Texts that the desk draws as QR codes, for a phone to scan. `origin` begins the addresses in them. */
  codes?: (origin: string) => { name: string; label: string; text: string }[];
  /** `POST /desk/<name>/<key>` does what a press does. */
  controls?: Record<string, Control>;
  /** Controls that are seldom needed: the page folds them away. */
  more?: Record<string, Control>;
  /** Pages of its own, below `/desk/<name>/`: whoever may open the desk may open them. */
  pages?: (desk: FastifyInstance) => void;
  /** It takes the whole width, with its controls beside its lines. */
  isWide?: boolean;
}

/** Turned by a POST of `on`, "true" or "false". */
export interface Switch {
  label: string;
  /** What it means for the present moment. */
  note?: () => string;
  isOn: () => boolean;
  turn: (on: boolean) => void;
}

/** A field that a POST leaves out keeps the value that the form shows. */
export interface Field {
  label: string;
  value?: () => string;
  /** Several lines of text. */
  long?: boolean;
  /** All values that there are, with their names. */
  choices?: () => (readonly [value: string, name: string])[];
  /** The page does not show it: its value has been chosen before. Tests may send another one. */
  hidden?: boolean;
}

export interface Form {
  label: string;
  fields: Record<string, Field>;
  /** What a press would do now. */
  note?: () => string;
  /** What has to be thought of first: the page shows it, and asks for a second press. */
  ask?: () => string;
  /** The page leaves the form out while there is nothing to press it for. */
  isShown?: () => boolean;
  /** Throws a `Refusal` to say why nothing was done. */
  press: (input: Record<string, string>) => void | Promise<void>;
}

export type Control = Switch | Form;

/** A form whose handler knows the names of its fields. */
export const form = <Name extends string>(
  label: string,
  fields: Record<Name, Field>,
  press: (input: Record<Name, string>) => void | Promise<void>,
  more: Pick<Form, 'note' | 'ask' | 'isShown'> = {},
): Form => ({ label, fields, press, ...more });

export const button = (label: string, press: () => void | Promise<void>) => form(label, {}, press);
