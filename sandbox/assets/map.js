// Stands in for the map service's script (its web API 1.4.9), so that maps work offline. It has the operations that the app uses,
// under the service's own names, and draws for real: a grid with some cities to find one's way, markers, clusters, pan and zoom.
(() => {
  // The browser sets this only while the script itself runs, not in later callbacks. Its address
  // names the function to call at the end.
  const script = document.currentScript;
  // The keys are the values that `setLang` gives `language`; the places are longitude first.
  const cities = {
    zh: {
      上海: [121.47, 31.23],
      苏州: [120.62, 31.3],
      北京: [116.41, 39.91],
      广州: [113.26, 23.13],
      成都: [104.07, 30.57],
      汉堡: [9.99, 53.55],
    },
    en: {
      Shanghai: [121.47, 31.23],
      Suzhou: [120.62, 31.3],
      Beijing: [116.41, 39.91],
      Guangzhou: [113.26, 23.13],
      Chengdu: [104.07, 30.57],
      Hamburg: [9.99, 53.55],
    },
  };

  class LngLat {
    constructor(lng, lat) {
      this.lng = Number(lng);
      this.lat = Number(lat);
    }
    /**
     * Takes a pair or a ready object; the latter is returned as it is, not copied.
     */
    static of(place) {
      return Array.isArray(place) ? new LngLat(...place) : place;
    }
    getLng() {
      return this.lng;
    }
    getLat() {
      return this.lat;
    }
  }

  class Pixel {
    constructor(x, y) {
      this.x = x;
      this.y = y;
    }
  }

  class Size {
    constructor(width, height) {
      this.width = width;
      this.height = height;
    }
  }

  class Icon {
    /**
     * Only the size at which the picture is drawn is kept: with a `size` of 40 and an `imageSize`
     * of 20, `size` becomes 20. With neither, the picture keeps its natural size.
     */
    constructor({ image, size, imageSize = size }) {
      this.image = image;
      this.size = imageSize;
    }
  }

  /** Where a place lies on the whole world drawn at a zoom level, in pixels. */
  function toPixels({ lng, lat }, zoom) {
    // Web Mercator: the world is a square of 256 pixels at zoom 0 and doubles with each level,
    // with y growing southwards. Longitude 0, latitude 0 lies at (128, 128) at zoom 0 and at (256,
    // 256) at zoom 1.
    const world = 256 * 2 ** zoom;
    const sine = Math.sin((lat * Math.PI) / 180);
    return { x: ((lng + 180) / 360) * world, y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * world };
  }

  // The inverse of `toPixels`, provided that both get the same zoom: (192, 128) at zoom 0 is
  // longitude 90, latitude 0.
  function toPlace({ x, y }, zoom) {
    const world = 256 * 2 ** zoom;
    return new LngLat((x / world) * 360 - 180, (Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / world))) * 180) / Math.PI);
  }

  class Source {
    listeners = {};
    on(event, listener) {
      (this.listeners[event] ??= []).push(listener);
    }
    off(event, listener) {
      // Makes a new array, so a listener may take itself off while `emit` is still going through
      // the old one.
      this.listeners[event] = this.listeners[event]?.filter(each => each !== listener);
    }
    emit(event, detail = {}) {
      this.listeners[event]?.forEach(listener => listener({ type: event, target: this, ...detail }));
    }
  }

  class Marker extends Source {
    constructor({ map, position, icon, content, offset = new Pixel(-10, -34), zIndex = 100, extData } = {}) {
      super();
      Object.assign(this, { icon, content, offset, zIndex, extData, position: position && LngLat.of(position) });
      if (map) this.setMap(map);
    }
    setPosition(position) {
      this.position = LngLat.of(position);
      this.map?.changed();
    }
    setIcon(icon) {
      this.icon = icon;
      this.dress();
    }
    setContent(content) {
      this.content = content;
      this.dress();
    }
    setOffset(offset) {
      this.offset = offset;
      this.map?.changed();
    }
    getExtData() {
      return this.extData;
    }
    /**
     * The one way on and off a map, which `Map.add` and `Map.remove` take too: it keeps `map` and
     * the map's `overlays` in step. The old map is left first, which takes the element out of its
     * layer.
     */
    setMap(map) {
      if (this.map === map) return;
      this.map?.leave(this);
      this.map = map ?? undefined;
      this.map?.enter(this);
    }
    /** Builds the element when the marker first comes into view. */
    show(x, y) {
      if (!this.element) {
        this.element = document.createElement('div');
        this.element.className = 'amap-marker';
        this.element.style.cssText = `position:absolute;left:0;top:0;z-index:${this.zIndex};cursor:pointer`;
        // Lets `Map.press` find the marker from the element under the finger.
        this.element.marker = this;
        this.dress();
      }
      // The offset moves the upper left corner away from the place: with the default one, a place
      // at (100, 100) puts it at (90, 66).
      this.element.style.transform = `translate(${x + this.offset.x}px, ${y + this.offset.y}px)`;
      if (!this.element.isConnected) this.map.layer.append(this.element);
    }
    hide() {
      this.element?.remove();
    }
    /**
     * Does nothing before the first `show`, which calls it once the element exists. Content goes
     * before an icon; a string is taken as HTML, anything else as a node.
     */
    dress() {
      if (!this.element) return;
      if (this.content) {
        if (typeof this.content === 'string') this.element.innerHTML = this.content;
        else this.element.replaceChildren(this.content);
        return;
      }
      const picture = new Image();
      picture.draggable = false;
      // The icon may be an `Icon` or just the address of a picture.
      picture.src = this.icon?.image ?? this.icon ?? '';
      if (this.icon?.size) picture.style.cssText = `width:${this.icon.size.width}px;height:${this.icon.size.height}px;display:block`;
      this.element.replaceChildren(picture);
    }
  }

  // Within this function the name hides JavaScript's own `Map`. `center` and `zoom` are the whole
  // view: whatever alters them calls `changed`, and the next frame places the overlays anew.
  class Map extends Source {
    overlays = new Set();
    /**
     * The last known position of each pointer that is down, by its id.
     */
    fingers = {};
    language = 'zh';

    constructor(container, { center = [116.4, 39.9], zoom = 5, zooms = [3, 18], scrollWheel = true } = {}) {
      super();
      this.container = typeof container === 'string' ? document.getElementById(container) : container;
      this.center = LngLat.of(center);
      this.zoom = zoom;
      this.zooms = zooms;
      this.container.classList.add('amap-container');
      // Without `touch-action:none` the browser would take drags for scrolling and cancel the
      // pointers.
      this.container.style.cssText += ';overflow:hidden;touch-action:none;user-select:none;background:#dfeaf1';
      if (getComputedStyle(this.container).position === 'static') this.container.style.position = 'relative';
      this.ground = document.createElement('canvas');
      this.ground.style.cssText = 'position:absolute;inset:0;width:100%;height:100%';
      this.layer = document.createElement('div');
      this.layer.style.cssText = 'position:absolute;inset:0';
      this.container.append(this.ground, this.layer);
      this.container.addEventListener('pointerdown', event => this.press(event));
      this.container.addEventListener('pointermove', event => this.drag(event));
      this.container.addEventListener('pointerup', event => this.release(event));
      this.container.addEventListener('pointercancel', event => delete this.fingers[event.pointerId]);
      // Only a listener that isn't passive may keep the page from scrolling, as `turn` does.
      if (scrollWheel) this.container.addEventListener('wheel', event => this.turn(event), { passive: false });
      // An observer also reports once when it starts, so this brings about the first drawing of a
      // container that has a size.
      new ResizeObserver(() => this.changed()).observe(this.container);
    }

    getCenter() {
      return this.center;
    }
    getZoom() {
      // While two fingers zoom, `zoom` is a fraction; callers get whole levels.
      return Math.round(this.zoom);
    }
    setZoomAndCenter(zoom, center) {
      this.zoom = Math.min(this.zooms[1], Math.max(this.zooms[0], zoom));
      this.center = LngLat.of(center);
      this.changed();
    }
    setLang(language) {
      this.language = language === 'zh_cn' ? 'zh' : 'en';
      this.changed();
    }
    destroy() {
      this.container.replaceChildren();
    }
    add(overlays) {
      [overlays].flat().forEach(overlay => overlay.setMap(this));
    }
    remove(overlays) {
      [overlays].flat().forEach(overlay => overlay.setMap(null));
    }

    enter(overlay) {
      this.overlays.add(overlay);
      this.changed();
    }
    leave(overlay) {
      this.overlays.delete(overlay);
      overlay.hide();
    }

    /** Gathers what changes at once into one drawing. */
    changed() {
      this.frame ??= requestAnimationFrame(() => {
        // Cleared before anything is drawn, so that changes made by the listeners ask for another
        // frame instead of getting lost.
        this.frame = undefined;
        // Comes before the drawing because clusterers now decide which markers are hidden in a
        // cluster, and `draw` goes by that.
        this.emit('draw');
        this.draw();
      });
    }

    /**
     * The container's upper left corner in world pixels; subtracting it turns a world position
     * into one in the container. With the centre at (1000, 800) and a container of 400 by 600, it
     * is (800, 500).
     */
    corner() {
      const { x, y } = toPixels(this.center, this.zoom);
      return { x: x - this.container.clientWidth / 2, y: y - this.container.clientHeight / 2 };
    }

    draw() {
      const { clientWidth: width, clientHeight: height } = this.container;
      const corner = this.corner();
      for (const overlay of this.overlays) {
        const at = toPixels(overlay.position, this.zoom);
        const [x, y] = [at.x - corner.x, at.y - corner.y];
        // The 60 pixels beyond each edge keep markers whose place is just outside but whose
        // picture still reaches in.
        const isNear = x > -60 && y > -60 && x < width + 60 && y < height + 60;
        if (isNear && !overlay.isClustered) overlay.show(x, y);
        else overlay.hide();
      }
      this.drawGround(corner, width, height);
    }

    drawGround(corner, width, height) {
      // Setting its size empties a canvas and resets its scale, so the scale has to be applied
      // each time.
      Object.assign(this.ground, { width: width * devicePixelRatio, height: height * devicePixelRatio });
      const pen = this.ground.getContext('2d');
      pen.scale(devicePixelRatio, devicePixelRatio);
      // Degrees between lines: 4 at zoom 3, 1 at zoom 5, halved with each level so that lines stay
      // about 23 pixels apart. From zoom 14 on the step stays at 1/512.
      const step = 2 ** Math.max(-9, 5 - Math.round(this.zoom));
      const first = toPlace(corner, this.zoom);
      const last = toPlace({ x: corner.x + width, y: corner.y + height }, this.zoom);
      pen.strokeStyle = '#c3d4df';
      pen.beginPath();
      for (let lng = Math.ceil(first.lng / step) * step; lng < last.lng; lng += step) {
        const x = toPixels({ lng, lat: 0 }, this.zoom).x - corner.x;
        pen.moveTo(x, 0);
        pen.lineTo(x, height);
      }
      // Latitude falls down the screen, so the lower edge, `last`, is where counting starts.
      for (let lat = Math.ceil(last.lat / step) * step; lat < first.lat; lat += step) {
        const y = toPixels({ lng: 0, lat }, this.zoom).y - corner.y;
        pen.moveTo(0, y);
        pen.lineTo(width, y);
      }
      pen.stroke();
      pen.fillStyle = '#6b8494';
      pen.font = '13px sans-serif';
      for (const [name, place] of Object.entries(cities[this.language])) {
        const { x, y } = toPixels(LngLat.of(place), this.zoom);
        pen.fillText(`• ${name}`, x - corner.x - 4, y - corner.y + 4);
      }
    }

    press({ pointerId, clientX, clientY, target }) {
      // Later events of this pointer go to the container even when it leaves it, and no longer
      // name the marker as target. That is why the marker is noted here.
      this.container.setPointerCapture(pointerId);
      this.fingers[pointerId] = { x: clientX, y: clientY };
      const isFirst = Object.keys(this.fingers).length === 1;
      // `pressed` stands for a touch that may still become a click. A second finger ends that.
      this.pressed = isFirst ? { x: clientX, y: clientY, marker: target.closest?.('.amap-marker')?.marker } : undefined;
    }

    drag({ pointerId, clientX, clientY }) {
      const finger = this.fingers[pointerId];
      if (!finger) return;
      // Up to 6 pixels count as a trembling click. The finger's stored position stays where it was
      // pressed, so once dragging starts the map catches up.
      if (this.pressed && Math.hypot(clientX - this.pressed.x, clientY - this.pressed.y) > 6) this.pressed = undefined;
      if (this.pressed) return;
      const before = this.grip();
      Object.assign(finger, { x: clientX, y: clientY });
      const after = this.grip();
      // The place is found at the old zoom, before `hold` changes it. Fingers going from 100 to
      // 200 pixels apart add log2(2) = 1 level; a single finger adds 0.
      this.hold(this.placeAt(before), after, this.zoom + Math.log2(after.spread / before.spread));
    }

    release({ pointerId, clientX, clientY }) {
      if (!this.fingers[pointerId]) return;
      delete this.fingers[pointerId];
      // A click on a marker goes to that marker alone, not to the map. After a drag or pinch, the
      // zoom settles on a whole level.
      if (this.pressed) (this.pressed.marker ?? this).emit('click', { lnglat: this.placeAt({ x: clientX, y: clientY }) });
      else this.setZoomAndCenter(Math.round(this.zoom), this.center);
      this.pressed = undefined;
    }

    turn(event) {
      event.preventDefault();
      const pointer = { x: event.clientX, y: event.clientY };
      // One level for each event however large its delta; scrolling down zooms out.
      this.hold(this.placeAt(pointer), pointer, Math.round(this.zoom) - Math.sign(event.deltaY));
    }

    /** The middle between the fingers, and how far they are apart. */
    grip() {
      // A single finger serves as both, and the spread of 0 becomes 1 so that `drag` doesn't
      // divide by zero. Fingers after the second are ignored.
      const [one, other = one] = Object.values(this.fingers);
      return { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2, spread: Math.hypot(one.x - other.x, one.y - other.y) || 1 };
    }

    placeAt({ x, y }) {
      const box = this.container.getBoundingClientRect();
      const corner = this.corner();
      return toPlace({ x: corner.x + x - box.left, y: corner.y + y - box.top }, this.zoom);
    }

    /** Zooms and moves such that the place lies under a point of the screen. */
    hold(place, { x, y }, zoom) {
      const box = this.container.getBoundingClientRect();
      this.zoom = Math.min(this.zooms[1], Math.max(this.zooms[0], zoom));
      const at = toPixels(place, this.zoom);
      // The centre lies as far from the place as the container's middle from the point: for a
      // point 100 pixels right of the middle, it is 100 pixels left of the place. This needs the
      // new zoom, which is therefore set first.
      this.center = toPlace({ x: at.x - (x - box.left - box.width / 2), y: at.y - (y - box.top - box.height / 2) }, this.zoom);
      this.changed();
    }
  }

  /** Shows markers that stand too close to each other as one. */
  class MarkerClusterer extends Source {
    markers = [];
    clusters = [];

    constructor(map, markers = [], { gridSize = 60, minClusterSize = 2, maxZoom = 18, zoomOnClick = true, renderCluserMarker } = {}) {
      super();
      Object.assign(this, { map, gridSize, minClusterSize, maxZoom, zoomOnClick, renderCluserMarker });
      // Kept as one function, because `off` finds a listener only by identity.
      this.gather = () => this.draw();
      this.setMarkers(markers);
    }
    setMarkers(markers) {
      this.clearMarkers();
      this.markers = [...markers];
      // Forgetting the level makes the next `draw` group the new markers even if the zoom is the
      // same.
      this.drawnZoom = undefined;
      this.map.on('draw', this.gather);
      this.map.add(this.markers);
      this.map.changed();
    }
    clearMarkers() {
      this.map.off('draw', this.gather);
      this.map.remove([...this.markers, ...this.clusters]);
      // Otherwise a marker that is put on a map by itself later would stay hidden.
      this.markers.forEach(marker => (marker.isClustered = false));
      this.markers = [];
      this.clusters = [];
    }
    draw() {
      const zoom = Math.round(this.map.zoom);
      // Groups depend on the whole level only, so panning keeps them. It also ends the extra frame
      // that adding clusters asks for.
      if (zoom === this.drawnZoom) return;
      this.drawnZoom = zoom;
      this.map.remove(this.clusters);
      // Each marker joins the first group that it is near to.
      const groups = [];
      for (const marker of this.markers) {
        const { x, y } = toPixels(marker.position, zoom);
        // A group stays where its first marker is. With a grid of 60 and markers at 0, 50 and 100
        // in a row, the second joins the first, but the third starts a group of its own.
        const near = groups.find(group => Math.abs(group.x - x) < this.gridSize && Math.abs(group.y - y) < this.gridSize);
        if (near) near.markers.push(marker);
        else groups.push({ x, y, markers: [marker] });
      }
      this.clusters = groups.flatMap(({ markers }) => {
        // Above `maxZoom`, or in groups that are too small, the markers are shown singly.
        const isCluster = zoom <= this.maxZoom && markers.length >= this.minClusterSize;
        markers.forEach(marker => (marker.isClustered = isCluster));
        return isCluster ? [this.join(markers)] : [];
      });
    }

    join(markers) {
      const mean = read => markers.reduce((sum, marker) => sum + read(marker.position), 0) / markers.length;
      const position = new LngLat(
        mean(({ lng }) => lng),
        mean(({ lat }) => lat),
      );
      const marker = new Marker({ position, zIndex: 110, content: String(markers.length) });
      // Called after the count is set as content and before the marker is on the map, so the
      // callback can replace its looks before it is first drawn.
      this.renderCluserMarker?.({ count: markers.length, marker, markers });
      marker.on('click', ({ lnglat }) => {
        this.emit('click', { cluster: marker, markers, lnglat });
        // Goes two levels closer, as far as the map allows: from 17 with a limit of 18, it stops
        // at 18.
        if (this.zoomOnClick && this.map.getZoom() < this.map.zooms[1]) this.map.setZoomAndCenter(this.map.getZoom() + 2, position);
      });
      marker.setMap(this.map);
      return marker;
    }
  }

  window.AMap = { Icon, Map, Marker, MarkerClusterer, Pixel, Size };
  const callback = new URL(script.src).searchParams.get('callback');
  // Waits until this script has finished, and looks the function up only then; if there is none,
  // nothing happens.
  if (callback) setTimeout(() => window[callback]?.());
})();
