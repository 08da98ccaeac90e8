#include "tests/bench/engine/physics.h"

#include <benchmark/benchmark.h>

#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/physics/Raycast.h"
#include "engine/physics/TriangleTree.h"
#include "tests/bench/Limits.h"

int Struck::Hits = 0;
void Struck::OnContactBegin(const Contact&) { Hits++; }

/// Islands of 100,000 triangles, 18,000 wide and 400 high.
static const Ref<Mesh>& Islands() {
  static const auto islands = [] {
    constexpr int kCells = 224;
    auto mesh = New<Mesh>();
    for (int z = 0; z <= kCells; z++) {
      for (int x = 0; x <= kCells; x++) {
        const glm::vec2 at = (glm::vec2(x, z) / static_cast<float>(kCells) - 0.5f) * 18000.0f;
        const float height = 250 * std::sin(at.x / 700) * std::cos(at.y / 900) + 100 * std::sin((at.x + at.y) / 150);
        mesh->Vertices.push_back({.Position = {at.x, height, at.y}, .Color = {}});
      }
    }
    for (uint32_t z = 0; z < kCells; z++) {
      for (uint32_t x = 0; x < kCells; x++) {
        const uint32_t a = z * (kCells + 1) + x, b = a + kCells + 1;
        mesh->Indices.insert(mesh->Indices.end(), {a, b, a + 1, a + 1, b, b + 1});
      }
    }
    return mesh;
  }();
  return islands;
}

/// A battle over the islands: 16 planes, and shots that they fire at each other.
struct Battle {
  explicit Battle(int shots) {
    Random::Seed(1);
    SceneObject::Create("islands", Root)->Add<MeshCollider>().Mesh = Islands();
    SceneObject::Create("sea", Root)->Add<BoxCollider>().Size = {18000, 0, 18000};
    for (const auto& object : Root->Children()) object->Layer = FindLayer("Terrain");
    for (int i = 0; i < 16 + shots; i++) {
      const auto object = SceneObject::Create(i < 16 ? "plane" : "shot", Root);
      object->Layer = FindLayer(i < 16 ? "FightUnit" : "Weapon");
      object->SetRotation(LookRotation(Random::OnSphere() * glm::vec3(1, 0.2f, 1)));
      object->SetPosition(Random::InSphere() * glm::vec3(3000, 300, 3000) + glm::vec3(0, 500, 0));
      object->Add<BoxCollider>().Size = i < 16 ? glm::vec3(12, 4, 15) : glm::vec3(35);
      object->Add<Struck>();
      Flying.push_back(object);
    }
  }
  ~Battle() { DestroyNow(Root); }

  /// Everything flies, and in the end turns back.
  void Move(int step) {
    const float way = step / 20 % 2 ? -40.0f : 40.0f;
    for (const auto& object : Flying) object->SetPosition(object->Position() + object->Forward() * way);
  }

  Ref<SceneObject> Root = SceneObject::Create("battle");
  std::vector<Ref<SceneObject>> Flying;
};

static void StepBattle(benchmark::State& state) {
  Battle battle(static_cast<int>(state.range(0)));
  int step = 0;
  for (auto _ : state) {
    battle.Move(step++);
    Frame::Step(0.02);
  }
}
BENCHMARK(StepBattle)->Arg(0)->Arg(260)->Arg(520);

static void RayOverIslands(benchmark::State& state) {
  Battle battle(260);
  std::vector<std::pair<glm::vec3, glm::vec3>> rays(1000);
  for (auto& [from, direction] : rays) {
    from = Random::InSphere() * glm::vec3(6000, 200, 6000) + glm::vec3(0, 500, 0);
    direction = Random::OnSphere() * glm::vec3(1, 0.2f, 1);
  }
  size_t i = 0;
  for (auto _ : state) {
    const auto& [from, direction] = rays[i++ % rays.size()];
    benchmark::DoNotOptimize(Raycast(from, direction, 3000, LayerBit("Terrain") | LayerBit("Water")));
  }
}
BENCHMARK(RayOverIslands);

/// A ray over a town of 500 houses.
static void RayOverTown(benchmark::State& state) {
  Random::Seed(1);
  const auto town = SceneObject::Create("town");
  for (int i = 0; i < 500; i++) {
    const auto house = SceneObject::Create("house", town);
    house->Layer = FindLayer("Terrain");
    house->SetPosition(Random::InSphere() * glm::vec3(6000, 0, 6000));
    house->Add<BoxCollider>().Size = {20, 15, 30};
  }
  for (auto _ : state) {
    benchmark::DoNotOptimize(Raycast({-6000, 200, 0}, {1, 0.01f, 0}, 12000, LayerBit("Terrain")));
  }
  DestroyNow(town);
}
BENCHMARK(RayOverTown);

static void SortIslands(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(New<TriangleTree>(*Islands()));
}
BENCHMARK(SortIslands);

static const Limit ray = Cost("RayOverIslands") <= Milliseconds(0.005);
/// Houses that rest are not worked out again for each ray: that took 24 times as long.
static const Limit town = Cost("RayOverTown") <= 10 * Cost("RayOverIslands");
static const Limit step = Cost("StepBattle/260") <= Milliseconds(0.5);
static const Limit moreShots = Cost("StepBattle/520") <= 2.3 * Cost("StepBattle/260");
static const Limit sorting = Cost("SortIslands") <= Milliseconds(100);
