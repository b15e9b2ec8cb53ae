interface Region {
  id: string;
  name: string;
  below: Region[];
}

/** Provinces with their cities and districts. Ids are those of China's administrative divisions. */
const names: Record<string, Record<string, string[]>> = {
  上海市: { 上海市: ['黄浦区', '徐汇区', '浦东新区', '青浦区'] },
  江苏省: { 南京市: ['玄武区', '秦淮区'], 苏州市: ['姑苏区', '虎丘区', '昆山市'], 无锡市: ['梁溪区', '江阴市'] },
  浙江省: { 杭州市: ['上城区', '西湖区', '余杭区'], 宁波市: ['海曙区', '江北区'], 温州市: ['鹿城区'] },
  内蒙古自治区: { 呼和浩特市: ['新城区', '土默特左旗'], 锡林郭勒盟: ['锡林浩特市', '西乌珠穆沁旗'] },
  香港特别行政区: {},
};

const provinces: Region[] = Object.entries(names).map(([province, cities], index) => ({
  id: String((index + 31) * 10_000),
  name: province,
  below: Object.entries(cities).map(([city, districts], at) => ({
    id: String((index + 31) * 10_000 + (at + 1) * 100),
    name: city,
    below: districts.map((name, row) => ({ id: String((index + 31) * 10_000 + (at + 1) * 100 + row + 1), name, below: [] })),
  })),
}));

/** The provinces, the cities of one, or the districts of a city. */
export function regionsWithin(provinceId?: number | string, cityId?: number | string): Region[] {
  if (provinceId) return provinces.find(({ id }) => id === String(provinceId))?.below ?? [];
  if (cityId) return provinces.flatMap(({ below }) => below).find(({ id }) => id === String(cityId))?.below ?? [];
  return provinces;
}
