#include "battle/presentation/environment/Ground.h"

#include "battle/presentation/environment/HeightMesh.h"
#include "engine/object/Layers.h"
#include "engine/render/Camera.h"

static constexpr int kTiles = 4;  // along each side
/// How far off the ground may be on each level, and up to which distance the level is drawn.
static constexpr struct { float Error, Distance; } fineness[] = {{1.5f, 1800}, {6, 7000}, {20, HUGE_VALF}};

static std::vector<float> ReadHeights(const Texture& picture, float lowest, float highest) {
  std::vector<float> heights;
  heights.reserve(picture.Pixels.size());
  for (const ColorBytes& pixel : picture.Pixels) {
    heights.push_back(lowest + (highest - lowest) * static_cast<float>(pixel.r * 256 + pixel.g) / 65535);
  }
  return heights;
}

void Ground::Awake() {
  const int side = Heights->Width();
  const HeightMesh ground(ReadHeights(*Heights, Lowest, Highest), side, Size / static_cast<float>(side));
  std::array<std::vector<Ref<Mesh>>, kLevels> levels;
  for (int i = 0; i < kLevels; i++) levels[i] = ground.Tiles(kTiles, fineness[i].Error, -4);

  // The middle, and once more on all sides.
  for (int z = -kTiles; z < 2 * kTiles; z++) {
    for (int x = -kTiles; x < 2 * kTiles; x++) {
      const int tile = (z + kTiles) % kTiles * kTiles + (x + kTiles) % kTiles;
      if (levels[0][tile]->Indices.empty()) continue;
      const auto object = SceneObject::Create("Tile", &Owner());
      object->Layer = FindLayer("ReflectTerrain");
      const glm::vec2 middle = (glm::vec2(x, z) + 0.5f) * (Size / kTiles) - Size / 2;
      object->SetLocalPosition({middle.x, 0, middle.y});
      auto& renderer = object->Add<Renderer>();
      renderer.Material = Material;
      _tiles.push_back({&renderer, middle, {levels[0][tile], levels[1][tile], levels[2][tile]}});
    }
  }
}

void Ground::LateUpdate() {
  const auto camera = Camera::Main();
  if (!camera) return;
  const glm::vec3 viewer = Owner().PointToLocal(camera->Owner().Position());
  for (const Tile& tile : _tiles) {
    const glm::vec2 beside = glm::abs(glm::vec2(viewer.x, viewer.z) - tile.Middle) - Size / kTiles / 2;
    const float distance = glm::length(glm::vec3(glm::max(beside, 0.0f), viewer.y / 2));
    const auto* const level = std::ranges::find_if(fineness, [&](const auto& it) { return distance < it.Distance; });
    tile.Shown->Mesh = tile.Levels[level - fineness];
  }
}
