// Part of each `npm version`, which then commits the file.
import { readFileSync, writeFileSync } from 'node:fs';

const settings = JSON.parse(readFileSync('package.json', 'utf8'));
settings.config.build++;
writeFileSync('package.json', `${JSON.stringify(settings, null, 2)}\n`);
