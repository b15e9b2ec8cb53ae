import type { DateTime } from 'luxon';
import { Field } from './field';

type QueryValue = string | number | boolean | DateTime | null | undefined;
export type Query = Record<string, QueryValue | readonly QueryValue[]>;

/** The query in its declared order. An absent value or an empty list leaves its key out; null is sent as the word. */
export function queryText(query: Query): string {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    (Array.isArray(value) ? value : [value]).filter(each => each !== undefined).map(each => `${key}=${encodeURIComponent(textOf(each))}`),
  );
  return pairs.length ? `?${pairs.join('&')}` : '';
}

/** Named values as a query in the order of their fields. On the wire each name begins with a capital, unless its field says otherwise. */
export function queryOf(fields: Record<string, Field<unknown>>, values: Query): Query {
  const pairs = Object.entries(fields).map(([name, { key, isNeeded }]) => [
    key ?? name[0].toUpperCase() + name.slice(1),
    isNeeded ? required(name, values[name]) : values[name],
  ]);
  return Object.fromEntries(pairs);
}

/** Fills the values into a path such as `ticket/{id}`. */
export function path(template: string, values: Record<string, string | number | null | undefined>): string {
  return template.replace(/\{(\w+)\}/g, (_, name: string) => {
    const value = values[name];
    if (value === null || value === undefined) throw new Error(`The parameter '${name}' must be defined.`);
    return encodeURIComponent(value);
  });
}

/** A query value that the server can't do without. */
export function required<T>(name: string, value: T | null | undefined): T {
  if (value === null || value === undefined) throw new Error(`The parameter '${name}' must be defined and cannot be null.`);
  return value;
}

function textOf(value: QueryValue): string {
  return value !== null && typeof value === 'object' ? (value.toUTC().toISO() ?? '') : String(value);
}
