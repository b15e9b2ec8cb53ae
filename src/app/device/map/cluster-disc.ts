/** The disc that stands for several devices: red and beating as long as one of them raises an alarm. */
export class ClusterDisc {
  readonly element = document.createElement('div');
  readonly size: number;
  private readonly halo = document.createElement('div');

  constructor(
    readonly count: number,
    devices: number,
    private alarming: number,
  ) {
    this.size = Math.round(30 + (count / devices) ** (1 / 5) * 20);
    this.element.className = 'cluster-disc';
    this.element.style.cssText = `width:${this.size}px;height:${this.size}px;border-radius:${this.size / 2}px`;
    this.element.append(String(count), this.halo);
    this.paint();
  }

  /** One of its devices begins to raise an alarm, or ends. */
  change(isAlarming: boolean): void {
    this.alarming += isAlarming ? 1 : -1;
    this.paint();
  }

  private paint(): void {
    const isAlarming = this.alarming > 0;
    this.element.classList.toggle('alarming', isAlarming);
    this.halo.className = isAlarming ? 'alarm' : 'normal';
  }
}
