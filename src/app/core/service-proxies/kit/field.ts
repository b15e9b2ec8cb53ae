/** How one value travels: read from parsed JSON, written back into it. `held` is what the record had before. */
export interface Field<T> {
  read(json: unknown, held?: T): T;
  write(value: T): unknown;
  /** The name on the wire where it isn't the field's own. */
  key?: string;
  /** Whether a question without it is refused before it is sent. */
  isNeeded?: boolean;
}

export interface RecordType<T> {
  new (data?: Partial<T>): T;
  fromJS(json: unknown): T;
}

/** Reads what needs no reading. Records know it, and save themselves the call. */
export const asItComes = <T>(json: unknown) => json as T;

/** JSON of a known shape, untouched. The server's values are taken as they come: a type here says what it sends, not what is checked. */
export function json<T>(): Field<T> {
  return { read: asItComes, write: value => value };
}

export const text = json<string>();
export const number = json<number>();
export const boolean = json<boolean>();
/** What names a thing: a number or a text, as its server likes. */
export type Id = number | string;
export const id = json<Id>();
/** Any JSON, untouched. */
export const value = json<unknown>();

/** The bare codes of an enumeration. Many enumerations share their codes, and these fit them all. */
type CodeOf<T extends number | string> = T extends string ? `${T}` : `${T}` extends `${infer Code extends number}` ? Code : never;

/** One of an enumeration's codes; one that it doesn't know passes unchanged. */
export function code<T extends number | string>(): Field<CodeOf<T>> {
  return json();
}

/** A record inside another. */
export function one<T>(type: () => RecordType<T>): Field<T | undefined> {
  return { read: json => (json ? type().fromJS(json) : undefined), write: toJson };
}

/** A list of records or of plain values. Only a JSON array makes one. */
export function list<T>(items: Items<T>): Field<T[] | undefined> {
  const item = itemOf(items);
  return {
    read: (json, held) => (Array.isArray(json) ? json.map(each => item.read(each)) : held),
    write: values => (Array.isArray(values) ? values.map(each => item.write(each)) : undefined),
  };
}

/** An object whose keys the server chooses; its values are untouched unless a record or a kind is given. */
export function map<T = unknown>(items: Items<T> = json<T>()): Field<Record<string, T> | undefined> {
  const item = itemOf(items);
  const convert = (entries: object, to: (each: never) => unknown) =>
    Object.fromEntries(
      Object.entries(entries)
        .filter(([key]) => key !== '__proto__')
        .map(([key, each]) => [key, to(each as never)]),
    );
  return {
    read: (json, held) => (json ? (convert(json, item.read) as Record<string, T>) : held),
    write: values => (values ? convert(values, item.write) : undefined),
  };
}

/** The few fields that travel under another name than their own. */
export function named<T>(key: string, field: Field<T>): Field<T> {
  return { ...field, key };
}

/** The few values that the server can't do without. */
export function needed<T>(field: Field<T>): Field<T> {
  return { ...field, isNeeded: true };
}

/** A record is named by an arrow where its class may not be there yet: in other records. */
type Items<T> = Field<T> | RecordType<T> | (() => RecordType<T>);

/** How each of several is read. A record among them is never missing: null makes an empty one. */
function itemOf<T>(items: Items<T>): Field<T> {
  if (typeof items !== 'function') return items;
  const type = () => ('fromJS' in items ? items : items());
  return { read: json => type().fromJS(json), write: toJson };
}

// A value that isn't a record has no `toJSON`: the call fails before a broken body is sent.
function toJson(record: unknown): unknown {
  return record ? (record as { toJSON(): unknown }).toJSON() : undefined;
}
