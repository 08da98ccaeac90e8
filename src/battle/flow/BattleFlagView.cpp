/*
 * Draws flags and bases with shapes made in code. A profile of rings is turned into a mesh, Mark
 * puts it on a new object at twenty times its size, and the view added there follows the shared
 * flag or base each frame. Colour tells the camp, while shape tells whether it is the player's
 * own.
 */
#include "battle/flow/BattleFlagView.h"

#include <cmath>
#include <numbers>

#include "battle/flow/BattleContext.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"

// ---------------------------------------------------------------- shapes

/// A body that is round about the upright axis. Each ring is a radius and a height, from the bottom to the top.
static Ref<Mesh> Turned(const std::vector<glm::vec2>& rings, int sides) {
  const auto mesh = New<Mesh>();
  for (const glm::vec2 ring : rings) {
    // One vertex more than there are sides: the last repeats the first and closes the ring.
    for (int side = 0; side <= sides; side++) {
      // The half step turns a four-sided body so that its corners lie at 45, 135, 225 and 315
      // degrees and its faces along the axes.
      const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(side) + 0.5f) / static_cast<float>(sides);
      const glm::vec3 place(ring.x * std::cos(angle), ring.y, ring.x * std::sin(angle));
      // Normals point away from the middle, which suits a ball and shades a block softly. A ring
      // with both radius and height 0 has no such direction and must not be passed.
      mesh->Vertices.push_back({.Position = place, .Normal = glm::normalize(place)});
    }
  }
  const auto row = static_cast<uint32_t>(sides + 1);
  for (uint32_t low = 0; low + row < mesh->Vertices.size(); low++) {
    // With 24 sides a row has 25 vertices, so 24, 49 and so on are skipped; they would join one
    // ring to the next.
    if (low % row == row - 1) continue;  // the seam
    const uint32_t high = low + row;
    mesh->Indices.insert(mesh->Indices.end(), {low, high, low + 1, low + 1, high, high + 1});
  }
  return mesh;
}
/// A ball. `apart` moves its halves away from each other, as those of a capsule.
static Ref<Mesh> Ball(float apart) {
  std::vector<glm::vec2> rings;
  for (int i = -8; i <= 8; i++) {
    const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 16;
    // The equator comes twice, once for each half. With `apart` at 1 the two rings are 1 apart and
    // form the capsule's straight wall; at 0 they coincide.
    if (i == 0) rings.emplace_back(0.5f, -apart / 2);
    rings.emplace_back(0.5f * std::cos(angle), 0.5f * std::sin(angle) + (i < 0 ? -apart : apart) / 2);
  }
  return Turned(rings, 24);
}
static Ref<Mesh> Block(float radius, float height, int sides) {
  // The rings of radius 0 at both ends close the body with flat lids.
  return Turned({{0, -height / 2}, {radius, -height / 2}, {radius, height / 2}, {0, height / 2}}, sides);
}

/// The player's side has other shapes than the enemy's.
static Ref<SceneObject> Mark(const char* name, Camp camp, glm::vec3 position, const Ref<Mesh>& mesh) {
  const auto mark = SceneObject::Create(name);
  mark->SetPosition(position);
  mark->SetLocalScale(glm::vec3(20));
  auto& renderer = mark->Add<Renderer>();
  renderer.Mesh = mesh;
  renderer.Material = New<Material>("Lit");
  renderer.Material->Set("_MainTex", Texture::White());
  renderer.Values.Set("_Color", camp == Camp::Blue ? Color{0.2f, 0.5f, 1, 1} : Color{1, 0.25f, 0.2f, 1});
  return mark;
}

// ---------------------------------------------------------------- marks

void BattleFlagView::Create(const Ref<BattleFlag>& flag) {
  const bool isOwn = flag->camp == BattleContext::PlayerCamp();
  Mark("BattleFlag", flag->camp, flag->position, Ball(isOwn ? 0 : 1))->Add<BattleFlagView>().BindFlag(flag);
}
// Runs late so that it picks up a move made in the same frame's updates.
void BattleFlagView::LateUpdate() {
  if (flag) Owner().SetPosition(flag->position);
}

void BattleFlagBaseView::Create(const Ref<BattleFlagBase>& flagBase) {
  const bool isOwn = flagBase->camp == BattleContext::PlayerCamp();
  // A radius of √0.5 puts the four corners at ±0.5, which makes a cube with edges of 1. Enlarged,
  // the player's base is a cube of 20, the enemy's a column 20 wide and 40 high.
  const auto mesh = isOwn ? Block(std::sqrt(0.5f), 1, 4) : Block(0.5f, 2, 24);
  Mark("BattleFlagBase", flagBase->camp, flagBase->position, mesh)->Add<BattleFlagBaseView>().BindFlagBase(flagBase);
}
void BattleFlagBaseView::Update() {
  if (flagBase) Owner().SetPosition(flagBase->position);
}
