// What the map page must do at the least: hand the devices, and each pushed state, to the map service.
window.openMap = async ({ platformUrl, accessToken, encryptedAccessToken, isFollowing }) => {
  const script = document.createElement('script');
  script.src = `${platformUrl}/assets/map.js`;
  // The promise is made before the script is appended, so that the load event can't be missed. The
  // devices are requested meanwhile, and both are awaited further down.
  const loaded = new Promise(resolve => (script.onload = resolve));
  document.head.append(script);
  const reply = await fetch(`${platformUrl}/api/services/mobile/DeviceMap/GetDevicesForGaodeMap`, {
    headers: { Authorization: `Bearer ${accessToken}` },
  });
  const rows = (await reply.json()).result.items;
  await loaded;

  // Map is renamed to View so that the built-in Map stays usable for the markers below.
  const { Icon, Map: View, Marker, MarkerClusterer, Pixel, Size } = window.AMap;
  const container = document.createElement('div');
  // An empty div has no height of its own, and the map would have nothing to fill.
  container.style.height = '650px';
  document.body.replaceChildren(container);
  const view = new View(container, { center: [116.40532, 39.905276], zoom: 5, zooms: [3, 16] });
  const picture = state => {
    const size = new Size(30, 35);
    // States without a name of their own count as offline, for example 3.
    const name = { 1: 'online', 4: 'alarm', 5: 'unbound' }[state] ?? 'offline';
    return new Icon({ image: `/assets/img/map/${name}@2x.png`, size, imageSize: size });
  };
  const markers = new Map();
  for (const row of rows) {
    // A row whose longitude is null or 0 gets no marker; pushed states for it find nothing in
    // markers and are passed over.
    if (!row.longitude) continue;
    const icon = picture(row.devieCommunicationState);
    const marker = new Marker({ position: [row.longitude, row.latitude], icon, offset: new Pixel(-15, -29), extData: row });
    markers.set(row.virtualDeviceId, marker);
  }
  new MarkerClusterer(view, [...markers.values()], {
    gridSize: 80,
    maxZoom: 16,
    renderCluserMarker({ count, marker, markers: members }) {
      const isAlarming = members.some(member => member.getExtData().devieCommunicationState === 4);
      const disc = document.createElement('div');
      disc.className = 'cluster-disc';
      disc.style.cssText = `width:50px;line-height:50px;border-radius:50%;background:${isAlarming ? 'red' : 'blue'}`;
      disc.textContent = count;
      marker.setContent(disc);
    },
  });

  const end = '\u001e';
  // Replacing http by ws also turns https into wss.
  const socket = new WebSocket(
    `${platformUrl.replace('http', 'ws')}/signalr-hub?enc_auth_token=${encodeURIComponent(encryptedAccessToken)}`,
  );
  await new Promise(opened => (socket.onopen = opened));
  socket.onmessage = ({ data }) => {
    // One frame can carry several messages, each closed by the separator; the empty text after the
    // last one is filtered out.
    for (const text of data.split(end).filter(Boolean)) {
      const message = JSON.parse(text);
      if (message.target !== 'virtualDeviceMapStatesChanged') continue;
      // Without isFollowing the messages are still parsed, but no marker is touched.
      if (isFollowing) for (const { virtualDeviceId, state } of message.arguments[0]) markers.get(virtualDeviceId)?.setIcon(picture(state));
    }
  };
  const send = message => socket.send(JSON.stringify(message) + end);
  // SignalR expects this handshake before any other message. Type 1 below is a call of a hub
  // method.
  send({ protocol: 'json', version: 1 });
  send({ type: 1, invocationId: '1', target: 'RequestVirtualDeviceMapStates', arguments: [] });
};
