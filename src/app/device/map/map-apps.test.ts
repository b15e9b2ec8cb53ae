import { expect, test } from 'vitest';
import { appleMapLink, mapApps } from './map-apps';

const to = { address: 'Dock 5 & 6, 上海', latitude: 31.2, longitude: 121.5 };
const address = 'Dock%205%20%26%206,%20%E4%B8%8A%E6%B5%B7';
const app = 'marlune.halvane.assistant';
const tencent =
  'qqmap://map/routeplan?type=drive&from=%E6%88%91%E7%9A%84%E4%BD%8D%E7%BD%AE&fromcoord=CurrentLocation' +
  `&to=${address}&tocoord=31.2,121.5&referer=${app}`;

test.each([
  ['iosamap://path', mapApps[0].ios.link, `iosamap://path?sourceApplication=${app}&dname=${address}&dlat=31.2&dlon=121.5`],
  ['amapuri://', mapApps[0].android.link, `amapuri://route/plan/?sourceApplication=${app}&dlat=31.2&dlon=121.5&dname=${address}&dev=0&t=0`],
  [
    'baidumap:// on iOS',
    mapApps[1].ios.link,
    `baidumap://map/direction?destination=31.2,121.5&query=${address}&mode=driving&coord_type=wgs84&src=${app}`,
  ],
  [
    'baidumap:// on Android',
    mapApps[1].android.link,
    `baidumap://map/direction?destination=name:${address}%7Clatlng:31.2,121.5&mode=driving&coord_type=wgs84&src=${app}`,
  ],
  ['qqmap:// on iOS', mapApps[2].ios.link, tencent],
  ['qqmap:// on Android', mapApps[2].android.link, tencent],
  ['the phone maker’s web address', appleMapLink, `http://maps.apple.com/?q=${address}&sll=31.2,121.5&z=10&t=m`],
])('the way by %s', (_, link, expected) => expect(link(to)).toBe(expected));
