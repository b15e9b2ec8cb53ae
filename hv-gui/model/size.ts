/**
 * Keeps a width and height, with 0 for a missing or NaN argument; infinite ones fail isReal.
 */
export class Size {
  width: number;
  height: number;

  constructor(width?: number, height?: number) {
    this.width = width || 0;
    this.height = height || 0;
  }

  isReal(): boolean {
    return Number.isFinite(this.width) && Number.isFinite(this.height);
  }

  toString(): string {
    return `Size(${this.width} ${this.height})`;
  }
}
