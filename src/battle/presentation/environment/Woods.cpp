#include "battle/presentation/environment/Woods.h"

#include <random>

#include "battle/presentation/environment/QualityController.h"
#include "engine/render/Camera.h"

static constexpr int kTiles = 16;         // along a side
static constexpr float kSmallest = 0.8f;  // shares of the usual size
static constexpr float kLargest = 1.25f;

/// Adds a grove. Its shader turns it to the viewer, and lets its lower edge follow the ground.
void Woods::AddTrees(Mesh& mesh, glm::vec3 foot, glm::vec2 slope, float width, bool isMirrored) const {
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  const float left = HasFirs ? 0.5f : 0;
  for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
    const float across = isMirrored ? 1 - corner.x : corner.x;
    mesh.Vertices.push_back({.Position = foot,
                             .Color = {},
                             .TexCoord = {left + across / 2, 0.5f + corner.y / 2},
                             .Normal = {slope.x, (corner.x - 0.5f) * width, slope.y}});
  }
  for (const uint32_t index : {0, 1, 2, 2, 3, 0}) mesh.Indices.push_back(first + index);
}

void Woods::Awake() {
  const auto ground = Get<Ground>();
  const int side = ground->Heights->Width(), width = side / kTiles;
  const std::vector<float> heights = ground->ReadHeights();
  const float step = ground->Size / static_cast<float>(side);
  /// The ground's height at a place between four points of the picture, which repeats.
  const auto heightAt = [&](glm::vec2 at) {
    const glm::ivec2 low = glm::floor(at);
    const glm::vec2 share = at - glm::vec2(low);
    const auto row = [&](int y) {
      const int begin = (y & (side - 1)) * side;
      return glm::mix(heights[begin + (low.x & (side - 1))], heights[begin + (low.x + 1 & (side - 1))], share.x);
    };
    return glm::mix(row(low.y), row(low.y + 1), share.y);
  };
  /// The ground's slope across a grove.
  const auto slopeAt = [&](glm::vec2 at) {
    const float half = GroveWidth / 2 / step;
    const auto along = [&](glm::vec2 way) {
      return (heightAt(at + way * half) - heightAt(at - way * half)) / GroveWidth;
    };
    return glm::vec2(along({1, 0}), along({0, 1}));
  };
  std::mt19937 random(7);  // the same trees each time
  const auto share = [&] { return static_cast<float>(random() >> 8) / static_cast<float>(1 << 24); };
  for (int tile = 0; tile < kTiles * kTiles; tile++) {
    auto trees = New<Mesh>();
    const glm::ivec2 from = glm::ivec2(tile % kTiles, tile / kTiles) * width;
    for (int i = 0; i < width * width; i++) {
      const glm::ivec2 at = from + glm::ivec2(i % width, i / width);
      const int index = at.y * side + at.x;
      if (share() * 255 >= ground->Heights->Pixels[index].b) continue;
      const float size = glm::mix(kSmallest, kLargest, share()), turn = share() * 3;
      for (const float side : {-1.f, 1.f}) {  // one behind the other, from wherever they are seen
        const glm::vec2 aside = glm::vec2(std::cos(turn), std::sin(turn)) * (GroveWidth * size * side / 4);
        const glm::vec2 place = glm::vec2(at) + aside / step;
        const glm::vec2 inTile = (place - glm::vec2(from) - static_cast<float>(width) / 2.0f) * step;
        AddTrees(*trees, {inTile.x, heightAt(place) - 2, inTile.y}, slopeAt(place), GroveWidth * size, side > 0);
      }
    }
    if (trees->Indices.empty()) continue;
    const auto object = SceneObject::Create("Trees", &Owner());
    auto& renderer = object->Add<Renderer>();
    renderer.Material = Material;
    renderer.Values.Set("_GroundTex", ground->Material->Texture("_MainTex"));
    renderer.Values.Set("_GroundSize", ground->Size);
    const glm::vec2 middle = (glm::vec2(from) + static_cast<float>(width) / 2.0f) * step - ground->Size / 2;
    _tiles.push_back({&renderer, {middle.x, 0, middle.y}, trees});
  }
}

void Woods::LateUpdate() {
  constexpr float kRise = 400;  // the metres in which they grow out of the ground: all at once would catch the eye
  const auto camera = Camera::Main();
  if (!camera) return;
  const bool hasTrees = QualityController::QualityLevel != QualityLevel::Low;
  const float size = Get<Ground>()->Size, half = size / kTiles / 2;
  const glm::vec3 viewer = Owner().PointToLocal(camera->Owner().Position());
  for (const Tile& tile : _tiles) {
    const glm::vec3 copies = glm::round((viewer - tile.Place) / size);
    const glm::vec3 place = tile.Place + glm::vec3(copies.x, 0, copies.z) * size;
    // Seen from high above the trees end sooner: there the ground is plainer, and would cover their feet.
    const glm::vec3 way = glm::abs(viewer - place) * glm::vec3(1, 1.5f, 1);
    const float distance = glm::length(glm::max(way - glm::vec3(half, 0, half), glm::vec3(0)));
    tile.Shown->Mesh = hasTrees && distance < Reach ? tile.Trees : nullptr;
    if (!tile.Shown->Mesh) continue;
    constexpr float kLeafy = 250;  // it costs a tenth of a picture that is full of trees, and nobody sees it far away
    tile.Shown->Values.Keyword("_LEAFY", distance < kLeafy);
    const float hidden = std::clamp((distance - Reach) / kRise + 1, 0.f, 1.f);
    tile.Shown->Owner().SetLocalPosition(place - glm::vec3(0, hidden * kLargest * GroveWidth / 2, 0));
  }
}
