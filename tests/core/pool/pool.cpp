/*
 * Exercises the pool for one component type and the pools that are told apart by name. An object
 * goes from available to active and back, which the tests follow through the three counts of
 * IPoolManager. Both managers are reached through a shared instance, so what a test puts into them
 * must end with its scene; each test therefore opens an empty scene.
 */
#include "tests/core/pool/pool.h"

#include <doctest/doctest.h>

#include "core/pool/GenericPoolManager.h"
#include "core/pool/PoolManager.h"
#include "tests/Allocations.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

using namespace ObjectPooling;
using Tarn::TestBullet;

void TestBullet::OnEnable() { Shots++; }
void TestBullet::Update() {}

namespace {

constexpr glm::vec3 kPlace{1, 2, 3};
constexpr glm::quat kAhead{1, 0, 0, 0};

using Counts = std::array<int, 3>;
// The order is available, active, total: {0, 2, 2} means that both existing objects are in use.
Counts CountsOf(const IPoolManager& manager) {
  return {manager.AvailableCount(), manager.ActiveCount(), manager.TotalCount()};
}

// The members are initialised in the order of their declaration, and bullet needs prefab to exist.
struct Stage {
  Ref<SceneObject> prefab = New<SceneObject>("bullet");
  Ref<TestBullet> bullet = &prefab->Add<TestBullet>();
  Heard logged;

  ~Stage() { DestroyNow(prefab); }
};

TEST_CASE_FIXTURE(Stage, "a typed pool hands its objects out again") {
  auto& pool = *GenericPoolManager<TestBullet>::Inst();
  CHECK(pool.CreatePooled(kPlace, kAhead) == nullptr);
  CHECK(logged.Take() == std::vector<std::string>{"Not Init"});

  // The size is a start, not a limit: with two objects made and both out, the third request below
  // adds one, giving {0, 3, 3}.
  pool.Init(bullet, 2);
  CHECK(FindObject("Tarn.TestBulletPool")->Position() == glm::vec3(0, 0, 5000));
  const auto first = pool.CreatePooled(kPlace, kAhead), second = pool.CreatePooled({}, kAhead);
  CHECK(first->Owner().Position() == kPlace);
  CHECK(first->Owner().Parent() == nullptr);
  CHECK(CountsOf(pool) == Counts{0, 2, 2});
  const auto third = pool.CreatePooled(kPlace, kAhead);
  CHECK(third->Owner().Position() == kPlace);
  CHECK(CountsOf(pool) == Counts{0, 3, 3});

  // They are given back as second, third, first, so the next request yields second.
  for (const auto& used : {second, third, first}) pool.DestroyPooled(used);
  CHECK(CountsOf(pool) == Counts{3, 0, 3});
  CHECK(!first->Owner().Active());
  CHECK(pool.CreatePooled({}, kAhead) == second);  // it has waited longest

  // When the holder of an older pool is destroyed, the new pool stays; its own holder takes it along.
  const auto old = FindObject("Tarn.TestBulletPool");
  pool.Init(bullet, 15);
  DestroyNow(old);
  CHECK(CountsOf(pool) == Counts{15, 0, 15});
  OpenEmptyScene();
  // Without its holder the pool gives null again, but this time it does not log "Not Init".
  CHECK(pool.CreatePooled({}, kAhead) == nullptr);
  CHECK(logged.Take().empty());
}

TEST_CASE_FIXTURE(Stage, "pools by name end with their scene") {
  auto& pools = *PoolManager::Inst();
  pools.Init("Boat", prefab, 0);
  pools.Init("Plane", prefab, 3);
  // A name keeps its first pool: this call is refused with a log line, and Plane stays at 3
  // objects.
  pools.Init("Plane", prefab, 5);
  CHECK(logged.Take() == std::vector<std::string>{"PlaneAlready Inited"});
  CHECK(pools.CreatePooled("Unknown", kPlace, kAhead) == nullptr);

  const auto boat = pools.CreatePooled("Boat", kPlace, kAhead);
  CHECK(boat->Position() == kPlace);
  // Counts run over all names: three idle planes and the one boat, which was made on demand
  // because its pool began empty.
  CHECK(CountsOf(pools) == Counts{3, 1, 4});
  // A changed scale must not survive reuse; the same boat comes back at scale 1.
  boat->SetLocalScale(glm::vec3(2));
  pools.DestroyPooled("Boat", boat);
  CHECK(pools.CreatePooled("Boat", {}, kAhead) == boat);
  CHECK(boat->LocalScale() == glm::vec3(1));

  OpenEmptyScene();
  CHECK(CountsOf(pools) == Counts{0, 0, 0});
  // The scene took the names along, so "Plane" can be set up afresh. The last argument makes its
  // objects come out hidden.
  pools.Init("Plane", prefab, 2, true);
  CHECK(CountsOf(pools) == Counts{2, 0, 2});
  CHECK(pools.CreatePooled("Plane", {}, kAhead)->Hidden);
  const auto unknown = SceneObject::Create("unknown");
  pools.DestroyPooled("Unknown", unknown);
  OpenEmptyScene();
  CHECK(unknown == nullptr);
}

TEST_CASE_FIXTURE(Stage, "taking an object and giving it back needs no memory") {
  auto& pool = *GenericPoolManager<TestBullet>::Inst();
  pool.Init(bullet, 20);
  size_t before = 0;
  // The baseline is taken anew in every frame, so only the last round is measured. Its 30 turns
  // exceed the 20 pooled objects, so the queue goes round more than once.
  for (int frame = 0; frame < 3; frame++) {  // the first ones make room in the engine's lists
    Frame::Step();
    before = Allocations();
    for (int i = 0; i < 30; i++) pool.DestroyPooled(pool.CreatePooled(kPlace, kAhead));
  }
  CHECK(Allocations() - before == 0);
  OpenEmptyScene();
}

}  // namespace
