import type { DateTime } from 'luxon';
import { asItComes, Field, RecordType } from './field';

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the one place where fields of all types meet
type Fields = Record<string, Field<any>>;
type Values<F extends Fields> = { -readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never };

interface Written {
  /** The record as the server expects it: its fields in their order, absent ones left out. */
  toJSON(target?: unknown): object;
}

/** A record as it stands in the server's JSON: a plain object whose times are texts. */
export type Json<T> = T extends DateTime ? string : T extends (infer Item)[] ? Json<Item>[] : T extends Written ? Plain<T> : T;
type Plain<T> = { [K in keyof T as K extends keyof Written ? never : K]: Json<T[K]> };

/**
 * The base of a record class, made from its fields in the order of the wire:
 * `export class DeviceDto extends record({ id: number, name: text }) {}`
 */
export function record<F extends Fields>(fields: F) {
  const table = Object.entries(fields).map(([name, field]) => ({ name, field, key: field.key ?? name, isPlain: field.read === asItComes }));

  class Base {
    constructor(data?: Partial<Values<F>>) {
      Object.assign(this, data);
    }

    static fromJS<T extends Base>(this: new () => T, json: unknown): T {
      const read = new this();
      read.init(json);
      return read;
    }

    init(json: unknown): void {
      if (!json) return;
      const from = (typeof json === 'object' && !Array.isArray(json) ? json : {}) as Record<string, unknown>;
      const self = this as Record<string, unknown>;
      for (const { name, field, key, isPlain } of table) {
        const read = isPlain ? from[key] : field.read(from[key], self[name]);
        if (read !== undefined || self[name] !== undefined) self[name] = read;
      }
    }

    toJSON(target?: unknown): object {
      // JSON.stringify calls this with the key it writes, which is no target.
      const json = (typeof target === 'object' && target ? target : {}) as Record<string, unknown>;
      for (const { name, field, key } of table) {
        const held = (this as Record<string, unknown>)[name];
        const written = held === undefined ? undefined : field.write(held);
        if (written !== undefined) json[key] = written;
      }
      return json;
    }
  }

  return Base as unknown as RecordType<Values<F> & Written>;
}
