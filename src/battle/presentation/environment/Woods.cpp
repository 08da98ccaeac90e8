#include "battle/presentation/environment/Woods.h"

#include <random>

#include "battle/presentation/environment/QualityController.h"
#include "engine/object/Layers.h"
#include "engine/render/Camera.h"

static constexpr int kTiles = 16;  // along a side

/// A picture between four corners, lit like the ground below.
static void AddPicture(Mesh& mesh, glm::vec3 middle, glm::vec3 across, glm::vec3 upward, glm::vec2 corner,
                       glm::vec2 extent) {
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  for (const glm::vec2 at : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
    mesh.Vertices.push_back({.Position = middle + across * (at.x - 0.5f) + upward * (at.y - 0.5f),
                             .Color = {},
                             .TexCoord = corner + at * extent,
                             .Normal = {0, 1, 0}});
  }
  for (const uint32_t index : {0, 1, 2, 2, 3, 0}) mesh.Indices.push_back(first + index);
}

/// Two upright pictures through each other, and a crown across them.
void Woods::AddGrove(Mesh& mesh, glm::vec3 foot, float size, float turn) const {
  const glm::vec3 along(std::cos(turn), 0, std::sin(turn)), aside(-along.z, 0, along.x), up(0, GroveSize.y * size, 0);
  const float wide = GroveSize.x * size;
  for (const glm::vec3 way : {along, aside}) {
    AddPicture(mesh, foot + up / 2.0f, way * wide, up, {HasFirs ? 0.5f : 0, 0.5f}, {0.5f, 0.5f});
  }
  if (HasFirs) return;
  AddPicture(mesh, foot + up * 0.66f, along * wide * 0.62f, aside * wide * 0.62f, {0.265f, 0.14f}, {0.22f, 0.3f});
}

void Woods::Awake() {
  const auto ground = Get<Ground>();
  const int side = ground->Heights->Width(), width = side / kTiles;
  const std::vector<float> heights = ground->ReadHeights();
  const float step = ground->Size / static_cast<float>(side);
  std::mt19937 random(7);  // the same trees each time
  const auto share = [&] { return static_cast<float>(random() >> 8) / static_cast<float>(1 << 24); };
  for (int tile = 0; tile < kTiles * kTiles; tile++) {
    auto trees = New<Mesh>();
    const glm::ivec2 from = glm::ivec2(tile % kTiles, tile / kTiles) * width;
    for (int i = 0; i < width * width; i++) {
      const glm::ivec2 at = from + glm::ivec2(i % width, i / width);
      const int index = at.y * side + at.x;
      if (share() * 255 >= ground->Heights->Pixels[index].b) continue;
      const glm::vec2 place = (glm::vec2(i % width, i / width) - static_cast<float>(width) / 2.0f) * step;
      const float size = 0.8f + 0.45f * share();
      AddGrove(*trees, {place.x, heights[index] - 3, place.y}, size, share() * 3);
    }
    if (trees->Indices.empty()) continue;
    const auto object = SceneObject::Create("Trees", &Owner());
    object->Layer = FindLayer("Terrain");  // the sea mirrors the ground only
    auto& renderer = object->Add<Renderer>();
    renderer.Material = Material;
    const glm::vec2 middle = (glm::vec2(from) + static_cast<float>(width) / 2.0f) * step - ground->Size / 2;
    _tiles.push_back({&renderer, {middle.x, 0, middle.y}, trees});
  }
}

void Woods::LateUpdate() {
  const auto camera = Camera::Main();
  if (!camera) return;
  const bool hasTrees = QualityController::QualityLevel != QualityLevel::Low;
  const float size = Get<Ground>()->Size, half = size / kTiles / 2;
  const glm::vec3 viewer = Owner().PointToLocal(camera->Owner().Position());
  for (const Tile& tile : _tiles) {
    const glm::vec3 copies = glm::round((viewer - tile.Place) / size);
    const glm::vec3 place = tile.Place + glm::vec3(copies.x, 0, copies.z) * size;
    const glm::vec3 way = glm::abs(viewer - place);
    const float distance = glm::length(glm::max(way - glm::vec3(half, 0, half), glm::vec3(0)));
    tile.Shown->Mesh = hasTrees && distance < Reach ? tile.Trees : nullptr;
    if (tile.Shown->Mesh) tile.Shown->Owner().SetLocalPosition(place);
  }
}
