/*
 * Describes the map apps that can be offered and builds the links that open them at a destination.
 * For each app and system there is a test for its presence, a link for the way and an address to
 * install it from. The entries differ in parameter names and order, but all their links are put
 * together by link(), which does the encoding, so callers pass plain text.
 */
import { Place } from '../../share/map/map-view';

interface Destination extends Place {
  address: string;
}

interface Way {
  /** What tells whether the app is installed. */
  id: string;
  /** Shows the way there in the app. */
  link: (to: Destination) => string;
  /** Shows the place alone. */
  place?: (at: Destination) => string;
  /** Where the app can be had. */
  install: string;
}

export interface MapApp {
  /** The key of its name. */
  name: string;
  ios: Way;
  android: Way;
}

export const sender = 'marlune.halvane.assistant';
/** The app as its users know it. */
export const displayName = 'Halvane';
const store = 'itms-apps://itunes.apple.com/app';

/**
 * Buttons made from this list appear in its order.
 */
export const mapApps: MapApp[] = [
  {
    name: 'Device.AMap',
    ios: {
      id: 'iosamap://',
      // The link called inside is the module's function at the end, not this property of the same
      // name.
      link: ({ address, latitude, longitude }) =>
        link('iosamap://path', { sourceApplication: sender, dname: address, dlat: latitude, dlon: longitude }),
      place: at => link('iosamap://viewMap', onAMap(at)),
      install: `${store}/id461703208`,
    },
    android: {
      id: 'com.autonavi.minimap',
      link: ({ address, latitude, longitude }) =>
        link('amapuri://route/plan/', { sourceApplication: sender, dlat: latitude, dlon: longitude, dname: address, dev: 0, t: 0 }),
      place: at => link('androidamap://viewMap', onAMap(at)),
      install: 'http://wap.amap.com',
    },
  },
  {
    name: 'Device.BaiduMap',
    ios: {
      id: 'baidumap://',
      link: to => link('baidumap://map/direction', { destination: pair(to), query: to.address, ...byCar }),
      place: at => link('baidumap://map/marker', onBaiduMap(at)),
      install: `${store}/id452186370`,
    },
    android: {
      id: 'com.baidu.BaiduMap',
      // Name and position share one parameter. The bar between them is written as %7C, while the
      // colons stay: name:Dock%7Clatlng:31.2,121.5.
      link: to => link('baidumap://map/direction', { destination: `name:${to.address}|latlng:${pair(to)}`, ...byCar }),
      place: at => link('bdapp://map/marker', onBaiduMap(at)),
      install: 'http://map.baidu.com/zt/qudao/newfengchao/1012337a/html/slide.html?src=pinzhuan',
    },
  },
  {
    name: 'Device.TencentMap',
    ios: { id: 'qqmap://', link: tencentLink, install: `${store}/id481623196` },
    android: { id: 'com.tencent.map', link: tencentLink, install: 'https://map.wap.qq.com/online/h5_activity_475/index.html' },
  },
];

function onAMap({ longitude, latitude }: Place) {
  return { sourceApplication: displayName, lon: longitude, lat: latitude, dev: 0 };
}

function onBaiduMap(at: Destination) {
  return { location: pair(at), src: sender, title: at.address };
}

/**
 * Declared below mapApps, yet in time: the functions there read it only when a link is asked for.
 */
const byCar = { mode: 'driving', coord_type: 'wgs84', src: sender };

function tencentLink(to: Destination): string {
  return link('qqmap://map/routeplan', {
    type: 'drive',
    from: '我的位置',
    fromcoord: 'CurrentLocation',
    to: to.address,
    tocoord: pair(to),
    referer: sender,
  });
}

export function appleMapLink(to: Destination): string {
  return link('http://maps.apple.com/', { q: to.address, sll: pair(to), z: 10, t: 'm' });
}

/**
 * Latitude comes first, as in 31.2,121.5; changed over, the link would point to another place.
 */
function pair({ latitude, longitude }: Place): string {
  return `${latitude},${longitude}`;
}

/** Leaves commas and colons as they are, which some of the apps look for in the raw text. */
function link(base: string, parameters: Record<string, string | number>): string {
  const written = Object.entries(parameters).map(([name, value]) => {
    // encodeURI leaves the signs that part a query from its values, so these are encoded in a
    // second step: "5 & 6" becomes 5%20&%206 and then 5%20%26%206. The percent sign isn't among
    // them, or the first step's escapes would be encoded twice.
    return `${name}=${encodeURI(String(value)).replace(/[&#+?=]/g, encodeURIComponent)}`;
  });
  return `${base}?${written.join('&')}`;
}
