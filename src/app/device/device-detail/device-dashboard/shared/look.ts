/** How a code of the servers is shown: its text key, and the class that colours it. Filters offer it by the same name. */
export interface Look<T extends number = number> {
  value: T;
  name: string;
  css: string;
}
