import {
  AmbientLight,
  AxesHelper,
  CircleGeometry,
  Color,
  DirectionalLight,
  Mesh,
  MeshBasicMaterial,
  OrthographicCamera,
  Raycaster,
  Scene,
  Vector2,
  WebGLRenderer,
} from 'three';
import { TextGeometry } from 'three/addons/geometries/TextGeometry.js';
import { FontLoader } from 'three/addons/loaders/FontLoader.js';
import { $config } from '@/core/settings.ts';

const rows = 7;
const spacing = 10;
const randomLetter = () => String.fromCharCode(97 + Math.floor(Math.random() * 26));
const colours = {
  ground: '#aaaaaa',
  disc: '#00ff00',
  letter: '#ff0000',
  picked: '#00ffff',
  pickedLetter: '#ffffff',
};

type Disc = Mesh<CircleGeometry, MeshBasicMaterial>;

/** Draws a square of random letters, `width` pixels wide. `pick` takes a position on the canvas. */
export function drawLetterGrid(canvas: HTMLCanvasElement, width: number) {
  const cell = width / rows;
  const renderer = new WebGLRenderer({ canvas, antialias: true });
  renderer.setPixelRatio(devicePixelRatio);
  renderer.setSize(width, width);

  // One unit is one pixel, and the middle of the canvas is the origin.
  const camera = new OrthographicCamera(-width / 2, width / 2, width / 2, -width / 2, 1, 1000);
  camera.position.z = 700;
  const sun = new DirectionalLight('#ffffff', 1);
  sun.position.set(100, 60, 50);
  const scene = new Scene();
  scene.background = new Color(colours.ground);
  scene.add(new AxesHelper(100), sun, new AmbientLight('#ffffff', 0.4));

  const circle = new CircleGeometry(cell / 2 - spacing / 2, 32);
  const discs = Array.from({ length: rows * rows }, (_, index): Disc => {
    const disc = new Mesh(circle, new MeshBasicMaterial({ color: colours.disc }));
    const [row, column] = [Math.trunc(index / rows), index % rows];
    disc.position.set((column - 3) * cell, (row - 3) * cell, 10);
    return disc;
  });
  scene.add(...discs);

  new FontLoader().load(`${$config.cdn}/tavr/app/font/letters.typeface.json`, (font) => {
    for (const disc of discs) {
      const shape = new TextGeometry(randomLetter(), { font, size: 20, depth: 1 });
      shape.center();
      disc.add(new Mesh(shape, new MeshBasicMaterial({ color: colours.letter })));
    }
  });

  const picked = new Set<Disc>();
  renderer.setAnimationLoop(() => renderer.render(scene, camera));

  return {
    /** Picks the disc at this position. A picked disc stays picked. */
    pick(x: number, y: number) {
      const ray = new Raycaster();
      ray.setFromCamera(new Vector2((x / width) * 2 - 1, 1 - (y / width) * 2), camera);
      const disc = ray.intersectObjects(discs, false)[0]?.object as Disc | undefined;
      if (!disc || picked.has(disc)) return;
      picked.add(disc);
      disc.material.color.set(colours.picked);
      for (const letter of disc.children as Disc[]) letter.material.color.set(colours.pickedLetter);
    },
    end() {
      renderer.setAnimationLoop(null);
      renderer.dispose();
    },
  };
}
