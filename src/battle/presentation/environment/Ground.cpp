#include "battle/presentation/environment/Ground.h"

#include "battle/presentation/environment/HeightMesh.h"
#include "engine/object/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"

/// The levels of detail, from near to far.
static constexpr struct {
  int Tiles;      // along a side
  int Smoothing;  // how many points around each count
  float Error;    // how far off the ground may be
  float Care;     // see HeightMesh
  float Nearest;  // a tile that is nearer is drawn by the level before
} levels[] = {{8, 0, 4.5f, 30, 0}, {8, 1, 12, 20, 650}, {4, 2, 26, 3, 2400}, {2, 4, 45, 1, 6000}};

/// From this distance on the grain of the ground is finer than pixels, and looking for it costs as much as the ground
/// itself. The ground's shader lets the grain fade before that.
static constexpr float kPlain = 2400;

std::vector<float> Ground::ReadHeights() const {
  std::vector<float> heights;
  heights.reserve(Heights->Pixels.size());
  for (const ColorBytes& pixel : Heights->Pixels) {
    heights.push_back(Lowest + (Highest - Lowest) * static_cast<float>(pixel.r * 256 + pixel.g) / 65535);
  }
  return heights;
}

void Ground::Awake() {
  const int side = Heights->Width();
  const std::vector<float> heights = ReadHeights();
  for (int i = 0; i < kLevels; i++) {
    const HeightMesh ground(Smooth(heights, side, levels[i].Smoothing), side, Size / static_cast<float>(side),
                            levels[i].Care);
    _meshes[i] = ground.Tiles(levels[i].Tiles, levels[i].Error, -4);
    const int across = 3 * levels[i].Tiles;
    for (int tile = 0; tile < across * across; tile++) AddTile(i, tile % across, tile / across);
  }
  for (size_t i = 0; i < _meshes[0].size(); i++) AddCollider(static_cast<int>(i));
}

float Ground::WidthOf(int level) const { return Size / static_cast<float>(levels[level].Tiles); }

void Ground::AddTile(int level, int x, int z) {
  const int count = levels[level].Tiles;
  Renderer* renderer = nullptr;
  if (!_meshes[level][z % count * count + x % count]->Indices.empty()) {
    const auto object = SceneObject::Create("Tile", &Owner());
    object->Layer = FindLayer("ReflectTerrain");
    const glm::vec2 middle = (glm::vec2(x, z) + 0.5f) * WidthOf(level) - 1.5f * Size;
    object->SetLocalPosition({middle.x, 0, middle.y});
    renderer = &object->Add<Renderer>();
    renderer->Material = Material;
  }
  _renderers[level].push_back(renderer);
}

/// The collider is an object of its own, since what is seen and what is hit are on different layers.
void Ground::AddCollider(int tile) {
  if (_meshes[0][tile]->Indices.empty()) return;
  const int count = levels[0].Tiles;
  const auto object = SceneObject::Create("Collider", &Owner());
  object->Layer = FindLayer("Terrain");
  const glm::vec2 middle = (glm::vec2(tile % count, tile / count) + 0.5f) * WidthOf(0) - Size / 2;
  object->SetLocalPosition({middle.x, 0, middle.y});
  object->Add<MeshCollider>().Mesh = _meshes[0][tile];
}

void Ground::LateUpdate() {
  const auto camera = Camera::Main();
  if (!camera) return;
  for (const auto& renderers : _renderers) {
    for (Renderer* renderer : renderers) {
      if (renderer) renderer->Mesh = nullptr;
    }
  }
  const glm::vec3 viewer = Owner().PointToLocal(camera->Owner().Position());
  const int across = 3 * levels[kLevels - 1].Tiles;
  for (int tile = 0; tile < across * across; tile++) {
    Choose(kLevels - 1, tile % across, tile / across, viewer, camera->Far);
  }
}

/// Draws this tile, or the finer ones of the level before in its place. Nothing where all of it is too far away to be
/// seen.
void Ground::Choose(int level, int x, int z, glm::vec3 viewer, float farthest) {
  const int count = levels[level].Tiles, across = 3 * count;
  const float width = WidthOf(level);
  const glm::vec2 middle = (glm::vec2(x, z) + 0.5f) * width - 1.5f * Size;
  const glm::vec2 beside = glm::max(glm::abs(glm::vec2(viewer.x, viewer.z) - middle) - width / 2, 0.0f);
  const float distance = glm::length(glm::vec3(beside, viewer.y));
  if (distance > farthest) return;
  if (level == 0 || distance >= levels[level].Nearest) {
    Renderer* renderer = _renderers[level][z * across + x];
    if (!renderer) return;  // it is all water
    renderer->Mesh = _meshes[level][z % count * count + x % count];
    renderer->Values.Keyword("_DETAIL", distance < kPlain);
    return;
  }
  const int parts = levels[level - 1].Tiles / count;
  for (int part = 0; part < parts * parts; part++) {
    Choose(level - 1, x * parts + part % parts, z * parts + part / parts, viewer, farthest);
  }
}
