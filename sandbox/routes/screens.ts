import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { drawGraph, drawImage, graphs } from '../../hv-gui/screens/pictures';
import { Answer, Refusal } from '../answer';
import type { OpenRoutes, Routes } from './kit/route';

/** What published screens are made of beside their drawings: pictures of states, uploaded pictures, videos. */
export const routes: Routes = {
  'ReleasedGraph/PullReleasedGraphStates': ({ body }) => {
    const { releasedId, states = [] } = body();
    return {
      items: states.map(({ graphId, stateIndex }) => {
        const url = `${releasedState}?releasedConfigureId=${releasedId}&graphId=${graphId}&stateIndex=${stateIndex}`;
        return { graphId, stateIndex, result: drawGraph(Number(graphId), stateIndex) ? { url, type: 0 } : undefined };
      }),
    };
  },
  // The app plays live streams only, which this platform hasn't got: the picture itself passes for the address of one.
  'VirtualDeviceVideo/GetVideoUrl': async ({ query }) => {
    const video = await readFile(join(import.meta.dirname, '../assets/video/conveyor.webm'), 'base64');
    return { videoUrl: `data:video/webm;source="https://${query.text('Tag')}.m3u8";base64,${video}` };
  },
};

const releasedState = '/Gallary/GetRleasedGraphState';

/** A browser shows pictures without saying who asks for them. */
export const openRoutes: OpenRoutes = {
  [releasedState]: ({ query }) =>
    picture(drawGraph(query.number('graphId') ?? 0, query.number('stateIndex') ?? 0, query.text('fill'), query.text('stroke'))),
  '/ConfigureComponent/GetImage': ({ query }) => picture(drawImage(query.text('id') ?? '')),
  ...Object.fromEntries(Object.keys(graphs).flatMap(id => galleryFiles(Number(id)))),
};

/** The gallery of screens from before pictures were released with them: files, one of which lists the others. */
function galleryFiles(graphId: number): [`/${string}`, () => Answer][] {
  const states = graphs[graphId].map((_, id) => ({ id, type: 'svg', url: `${id}.svg` }));
  return [
    [`/gallery/${graphId}/index.json`, () => Answer.json({ states })],
    ...states.map(({ id, url }): [`/${string}`, () => Answer] => [`/gallery/${graphId}/${url}`, () => picture(drawGraph(graphId, id))]),
  ];
}

function picture(drawing: string | undefined) {
  if (!drawing) throw new Refusal('There is no such picture.', { status: 404 });
  return Answer.svg(drawing);
}
