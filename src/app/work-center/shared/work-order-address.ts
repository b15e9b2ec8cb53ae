/** Where an older work order is shown. */
export function workOrderAddress(id = ''): string {
  return `/main/work-center/work-order/work-order-detail?workOrderId=${encodeURIComponent(id)}`;
}
