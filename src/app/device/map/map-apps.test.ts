/*
 * Compares whole links, letter for letter, for one destination whose address holds spaces, a
 * comma, an ampersand and Chinese characters. So the order of the parameters and the way each is
 * encoded are both held fast, for the route links as well as for those that show the place alone.
 */
import { expect, test } from 'vitest';
import { appleMapLink, displayName, mapApps, sender as app } from './map-apps';

const to = { address: 'Dock 5 & 6, 上海', latitude: 31.2, longitude: 121.5 };
/**
 * The comma stays raw while the ampersand becomes %26; left as it is, it would end the parameter
 * after "Dock 5 ".
 */
const address = 'Dock%205%20%26%206,%20%E4%B8%8A%E6%B5%B7';
const name = encodeURIComponent(displayName);
/**
 * Serves for both systems, as they share one link function.
 */
const tencent =
  'qqmap://map/routeplan?type=drive&from=%E6%88%91%E7%9A%84%E4%BD%8D%E7%BD%AE&fromcoord=CurrentLocation' +
  `&to=${address}&tocoord=31.2,121.5&referer=${app}`;

// The apps are picked by their index in mapApps, so a change to the order of that list breaks
// these rows.
test.each([
  ['the way by iosamap://', mapApps[0].ios.link, `iosamap://path?sourceApplication=${app}&dname=${address}&dlat=31.2&dlon=121.5`],
  [
    'the way by amapuri://',
    mapApps[0].android.link,
    `amapuri://route/plan/?sourceApplication=${app}&dlat=31.2&dlon=121.5&dname=${address}&dev=0&t=0`,
  ],
  [
    'the way by baidumap:// on iOS',
    mapApps[1].ios.link,
    `baidumap://map/direction?destination=31.2,121.5&query=${address}&mode=driving&coord_type=wgs84&src=${app}`,
  ],
  [
    'the way by baidumap:// on Android',
    mapApps[1].android.link,
    `baidumap://map/direction?destination=name:${address}%7Clatlng:31.2,121.5&mode=driving&coord_type=wgs84&src=${app}`,
  ],
  ['the way by qqmap:// on iOS', mapApps[2].ios.link, tencent],
  ['the way by qqmap:// on Android', mapApps[2].android.link, tencent],
  ['the way by the phone maker’s web address', appleMapLink, `http://maps.apple.com/?q=${address}&sll=31.2,121.5&z=10&t=m`],
  ['the place on iosamap://', mapApps[0].ios.place!, `iosamap://viewMap?sourceApplication=${name}&lon=121.5&lat=31.2&dev=0`],
  ['the place on androidamap://', mapApps[0].android.place!, `androidamap://viewMap?sourceApplication=${name}&lon=121.5&lat=31.2&dev=0`],
  ['the place on baidumap://', mapApps[1].ios.place!, `baidumap://map/marker?location=31.2,121.5&src=${app}&title=${address}`],
  ['the place on bdapp://', mapApps[1].android.place!, `bdapp://map/marker?location=31.2,121.5&src=${app}&title=${address}`],
])('%s', (_, link, expected) => expect(link(to)).toBe(expected));
