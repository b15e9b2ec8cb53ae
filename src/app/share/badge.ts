/** How a code of the servers is shown: in a word, whose colour tells the same. For elements of the class `badge`. */
export interface Badge {
  /** The key of a text. */
  name: string;
  color: string;
  /** Whether only white words can be read on its colour. */
  isDark?: boolean;
}
