/*
 * Measures what a frame of battle costs, with and without a picture, and states the limits at the
 * end. The benchmarks share one world per process: Battle() builds the landscape and sixteen
 * planes on first use, and Flight() adds the player's plane to it. FlyAndFire, FightWarships and
 * the Flight benchmarks warm up under Once and then step frames of a sixtieth of a second in the
 * timed loop. What a benchmark leaves changed, such as inactive planes or camera layers, stays so
 * for those that run later in the same process.
 */
#include <benchmark/benchmark.h>

#include "battle/ai/units/AIControl.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Survival.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/presentation/environment/QualityController.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "battle/units/ships/Warship.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/FakeBullet.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/bases/NavalBattleUnitCoordCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "core/HashCodeMgr.h"
#include "core/content/Loader.h"
#include "core/pool/GenericPoolManager.h"
#include "dev/Stage.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Resources.h"
#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/Triangles.h"
#include "tests/bench/Limits.h"
#include "tests/bench/Once.h"
#include "tools/pack/Packer.h"

namespace {

// Adds up the active objects of one pool per type, so a new kind of shot counts as soon as its
// type joins the list in Shots().
template <class... Shots>
int InTheAir() {
  return (ObjectPooling::GenericPoolManager<Shots>::Inst()->ActiveCount() + ...);
}
/// A battle in which nobody fires costs next to nothing.
int Shots() { return InTheAir<BulletMove, FakeBullet, MissileTrace, DecoyOne>(); }
// Call it before the timed loop: after SkipWithError the loop runs no turn, and the benchmark is
// reported as failed instead of as fast.
void RequireShots(benchmark::State& state, int least) {
  const int shots = Shots();
  if (shots < least) state.SkipWithError(("only " + std::to_string(shots) + " shots are in the air").c_str());
}

/// The game's own planes over its own landscape, which nobody draws.
struct Dogfight {
  // The order matters: the content is packed and opened before the scenes load from it, and the
  // planes come last, into a landscape that has had five frames to settle.
  Dogfight() {
    Folders::Shipped = "build/data";
    // The first fault in the content ends the program, since no benchmark here could run without
    // it.
    for (const std::string& fault : PackContent("content", Folders::Shipped, Folders::Platform)) {
      std::fprintf(stderr, "%s\n", fault.c_str());
      std::abort();
    }
    for (const auto content = OpenContent(); !content->Done;) Frame::Step(0.02);
    Scenes::Source = Resources::FindScene;
    Scenes::Load("HD");
    Scenes::LoadAsync("Level4", SceneMode::Additive);
    for (int i = 0; i < 5; i++) Frame::Step(0.02);
    // Seeded after the loading, right before the planes, so that their places do not depend on
    // random numbers drawn earlier.
    Random::Seed(1);
    for (int i = 0; i < 16; i++) Planes.push_back(Add());
  }

  static Ref<AIPlaneAction> Add() {
    NpcUnitCreateInfo plane;
    plane.aiID = 11001;
    plane.unitId = 101;
    plane.hashCode = HashCodeMgr::GetHashCode();
    // The sphere is flattened: with a radius of 1 it spreads the planes up to 3000 sideways but
    // only 300 up or down, at heights from 1200 to 1800.
    plane.position = Random::InSphere() * glm::vec3(3000, 300, 3000) + glm::vec3(0, 1500, 0);
    plane.rotation = Euler(0, Random::Range(0.f, 360.f), 0);
    return GameObjectCreator::CreateOfflineNpcUnit(plane)->UnitManager->Action.As<AIPlaneAction>();
  }
  /// One frame. In turn they fire as often as it takes to keep so many shots in the air.
  void Fire(int bullets, int missiles, int flares) {
    // Goes round the planes; bullets, missiles and flares share the one counter, so the shooting
    // is spread over all of them.
    const auto next = [&] { return Planes[static_cast<size_t>(_next++) % Planes.size()]; };
    // Shots in the air are shots per second times seconds of flight, hence the division by 0.75
    // and by 60 frames. For 150 bullets 3.33 are due per frame: three are fired, and the rest
    // carries over until a fourth is due.
    for (_bullets += bullets / 0.75 / 60; _bullets >= 1; _bullets--) next()->CannonFire();
    // Each missile takes two turns, one for the plane that fires and one for its target, so no
    // plane aims at itself. For 32 missiles 0.076 are due per frame, about one in 13 frames.
    for (_missiles += missiles / 7.0 / 60; _missiles >= 1; _missiles--) next()->MissileFire(next()->UnitManager);
    for (_flares += flares / 5.0 / 8 / 60; _flares >= 1; _flares--) next()->DecoyFire();
  }

  std::vector<Ref<AIPlaneAction>> Planes;

 private:
  int _next = 0;
  // Fractions of a shot, kept from frame to frame; without them a rate below one per frame would
  // never fire.
  double _bullets = 0, _missiles = 0, _flares = 0;  // that are due
};
// Built at the first call and kept to the end of the process. Benchmarks that need the content or
// the tables call it even when they have no use for the planes.
Dogfight& Battle() {
  static Dogfight battle;
  return battle;
}

}  // namespace

static void FlyAndFire(benchmark::State& state) {
  const int times = static_cast<int>(state.range(0));
  const auto step = [&] {
    Battle().Fire(150 * times, 32 * times, 80 * times);
    Frame::Step(1.0 / 60);
  };
  Once([&] {
    // Ten seconds of battle, longer than the 7 that a missile is reckoned to fly, so that the
    // number of shots has levelled off.
    for (int i = 0; i < 600; i++) step();
  });
  // With times at 1 some 262 shots are aimed for, so 200 leaves room for those that end early. At
  // 0 nothing is required.
  RequireShots(state, 200 * times);
  for (auto _ : state) step();
}
BENCHMARK(FlyAndFire)->Name("Battle/FlyAndFire")->Arg(0)->Arg(1)->Arg(2);

static void BuildNpcPlane(benchmark::State& state) {
  Battle();
  for (auto _ : state) {
    const auto plane = Dogfight::Add();
    // Only the making is timed. The plane is destroyed and taken off the unit list in each turn,
    // or the battle would grow with the number of iterations.
    state.PauseTiming();
    DestroyNow(Ref<SceneObject>(&plane->Owner()));
    BattleContext::RemoveUnitFromList(plane->UnitManager);
    state.ResumeTiming();
  }
}
BENCHMARK(BuildNpcPlane)->Name("Battle/BuildNpcPlane");

/// What the pilots do in a frame of a dogfight, with all that they look out for. They fire, but nobody falls.
static void Think(benchmark::State& state) {
  std::vector<Ref<AIControl>> controls;
  for (int i = 0; i < state.range(0); i++) {
    // There are sixteen planes, so the argument must not exceed 16.
    const auto& plane = Battle().Planes[static_cast<size_t>(i)];
    plane->HP = 1e9;
    // Neighbours are enemies, so with 16 pilots there are eight on each side. A single pilot is
    // Red.
    plane->UnitManager->Camp = i % 2 == 0 ? Camp::Red : Camp::Blue;
    controls.push_back(plane->Owner().Get<AIControl>());
    // Disabled, so that the frame step does not run them and the timed loop can call Update by
    // itself.
    controls.back()->SetEnabled(false);
  }
  for (auto _ : state) {
    state.PauseTiming();
    // The world moves on between the turns, untimed, so that the pilots do not think about the
    // same frame again and again.
    Frame::Step(1.0 / 60);
    state.ResumeTiming();
    for (const auto& control : controls) control->Update();
  }
  for (const auto& control : controls) {
    control->SetEnabled(true);
    control->UnitManager->Camp = Camp::Red;
  }
}
BENCHMARK(Think)->Name("Battle/Think")->Arg(1)->Arg(16);

/// A full task against warships: two of them, their escort, and the player with three wingmen.
static void BeginNavalBattle() {
  // The planes of the dogfight leave the battle first; the fight steps through the unit list and
  // should meet only the units of this task.
  for (const auto& plane : Battle().Planes) {
    plane->Owner().SetActive(false);
    BattleContext::RemoveUnitFromList(plane->UnitManager);
  }
  const auto missions = CfgDataCollection::Get<NavalBattleCfgData>();
  const auto task = missions->GetNavalBattleLevelBean(4, 1)->GetSubtaskBean(3);
  const auto place = [](const std::string& id) {
    return CfgDataCollection::Get<NavalBattleUnitCoordCfgData>()->GetCoord(id);
  };
  // Ships and places are read in parallel, the second ship at the second place, so the list of
  // places must be at least as long.
  for (size_t i = 0; i < task->enemyWarshipList.size(); i++) {
    const std::string& ship = task->enemyWarshipList[i];
    const auto coord = place(task->enemyWarshipCoordList[i]);
    const auto prefab = Loader::GameEctPrefabLoader(missions->GetWarshipPrefabName(ship));
    Instantiate(prefab, coord.position, coord.rotation)
        ->Get<Warship>()
        ->Init(missions->GetWarshipCode(ship), task->enemyCannonBatteryLev, task->enemyMissileBatteryLev);
  }
  const glm::vec3 start = place(task->playerCoordList.front()).position;
  GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(task->enemyPlaneModel, start, {}, 1);
  // The first three turns make the wingmen and the others the enemies: with an amount of 4 there
  // are seven turns, and 3 to 6 are enemies.
  for (int i = 0; i < task->enemyPlaneAmt + 3; i++) {
    const bool isWingman = i < 3;
    // Wingmen start 150 from the player in random directions, while the enemies all start at the
    // first place in their list. A wingman's aiID follows from the model: 101 gives 15101.
    GameObjectCreator::CreateOfflineNpcUnit({.aiID = isWingman ? 15000 + task->enemyPlaneModel : task->enemyPlaneLev,
                                             .hashCode = HashCodeMgr::GetHashCode(),
                                             .unitId = task->enemyPlaneModel,
                                             .camp = isWingman ? Camp::Blue : Camp::Red,
                                             .position = isWingman
                                                             ? start + Random::OnSphere() * 150.f
                                                             : place(task->enemyPlaneCoordList.front()).position});
  }
}

/// Nobody falls.
static void FightWarships(benchmark::State& state) {
  const auto step = [] {
    // Set anew in each frame, so that damage never adds up and units that join later are covered
    // too.
    for (const auto& unit : BattleContext::GetAllUnits()) unit->Action->HP = 1e9;
    Frame::Step(1.0 / 60);
  };
  Once([&] {
    BeginNavalBattle();
    for (int i = 0; i < 1800; i++) step();  // by then all of them fire
  });
  // Waits up to 30 seconds of battle more for a moment with 40 shots, so that the timing does not
  // begin in a lull.
  for (int i = 0; i < 1800 && Shots() < 40; i++) step();  // at times most of them pause
  RequireShots(state, 40);
  for (auto _ : state) step();
}
BENCHMARK(FightWarships)->Name("Battle/FightWarships");

/// The reward for the longest battle there is.
static void CalcReward(benchmark::State& state) {
  // Nothing of the battle is stepped here; it is called because it opens the content that the
  // tables come from.
  Battle();
  BattleStatus_Survival battle;
  battle.gameMode = GameMode::SURVIVAL;
  battle.gameResult = GameResult::Win;
  battle.wave = CfgDataCollection::Get<SurvivalModeCfgData>()->MaxWave();
  // The reward is reckoned over 240 planes, all of the same ID.
  battle.npcPlaneList.assign(240, 11030);
  const RewardedPlayer player{.Level = 20, .IsVip = true};
  for (auto _ : state) {
    benchmark::DoNotOptimize(BattleResultCalcSimulator::CalcBattleResult(battle, PremiumSnapshot::Of({1, 2}), player));
  }
}
BENCHMARK(CalcReward)->Name("Battle/CalcReward");

/// The player's flight among all planes, half of which he sees.
struct PlayersFlight {
  PlayersFlight() {
    Battle();
    Player = GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(101, {0, 1500, 0}, {0, 0, 0}, 1);
  }
  void Step() {
    Player->UnitManager->Action->HP = 1e9;
    for (size_t i = 0; i < Battle().Planes.size(); i++) {
      // Sixteen planes in a row, 60 apart: the first starts at -480 and the last at 420. All slide
      // by 1 per frame and jump back after 60 frames, so they keep moving without drifting away
      // from the player.
      const float aside = 60.f * static_cast<float>(i) - 480.f + static_cast<float>(_frame % 60);
      const Ref<SceneObject> plane = &Battle().Planes[i]->Owner();
      // Placed relative to the player before each step, odd ones 900 along z and even ones 900 the
      // other way, so that the same half stays in view however far he has flown.
      plane->SetPosition(Player->Root->Position() + glm::vec3(aside, 50, i % 2 ? 900 : -900));
    }
    _frame++;
    Frame::Step(1.0 / 60);
  }

  Ref<Tarn::PlayerPlaneHierarchyKeeper> Player;

 private:
  int _frame = 0;
};
static PlayersFlight& Flight() {
  static PlayersFlight flight;
  return flight;
}

/// A frame without the HUD (0), and with it.
static void UpdatePage(benchmark::State& state) {
  Once([&] {
    Flight();
    FindObject("Canvas")->SetActive(state.range(0) != 0);
    for (int i = 0; i < 60; i++) Flight().Step();
  });
  for (auto _ : state) Flight().Step();
}
BENCHMARK(UpdatePage)->Name("Flight/UpdatePage")->Arg(0)->Arg(1);

/// The page alone, on a machine without a graphics card.
static void DrawPage(benchmark::State& state) {
  Once([] {
    Screen::Resize(1280, 720);
    Screen::Open(false);
    for (int i = 0; i < 60; i++) Flight().Step();
    // With no layer left the camera draws nothing of the world, and the page remains.
    CameraManager::Inst()->CurrentCamera()->Layers = 0;
  });
  for (auto _ : state) {
    Flight().Step();
    // GL may put its work off; waiting for it here keeps the cost of the picture within the turn
    // that asked for it.
    glFinish();
  }
}
// Counts the processor time of all threads, since a driver that draws without a card may use
// several. It also adds the "/process_time" that the limits name.
BENCHMARK(DrawPage)->Name("Flight/DrawPage")->MeasureProcessCPUTime();

/// The player's view over the islands, with ten planes, their trails, clouds and three explosions.
static void ShowBattle(benchmark::State& state, bool hasCard) {
  static int frame = 0;
  const auto step = [] {
    Flight().Step();
    // Three new explosions every 90 frames, or 1.5 seconds. The counter is static, so the rhythm
    // runs on from the warm-up into the timed loop.
    if (frame++ % 90 != 0) return;
    const SceneObject& plane = *Flight().Player->Root;
    for (const glm::vec3 place : {glm::vec3(-60, 20, 300), {60, -10, 180}, {150, 40, 500}}) {
      ExplosionManager::Inst()->OtherPlaneExplosion(plane.Position() + place);
    }
  };
  Once([&] {
    Screen::Resize(1280, 720);
    Screen::Open(false);
    Flight();
    CameraManager::Inst()->CurrentCamera()->Layers = ~LayerBit("UI") & ~LayerBit("GUI");
    FindObject("Canvas")->SetActive(false);
    // Explosions begin at frames 0 and 90, so the timed loop starts 40 frames into the second set.
    for (int i = 0; i < 130; i++) step();
    glFinish();
    DrawCount::WithoutCard = !hasCard;
  });
  // Forgets the calls of the warm-up, so that the check below is an average over the timed frames:
  // 100 of them may make 20000 calls.
  DrawCount::Calls = 0;
  for (auto _ : state) {
    step();
    glFinish();
  }
  if (DrawCount::Calls > 200 * static_cast<int>(state.iterations())) state.SkipWithError("more than 200 draw calls");
}
static void DrawBattle(benchmark::State& state, QualityLevel quality) {
  QualityController::SetQualityLevel(quality);
  ShowBattle(state, true);
}
BENCHMARK_CAPTURE(DrawBattle, High, QualityLevel::High)->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(DrawBattle, Low, QualityLevel::Low)->MeasureProcessCPUTime();
/// The program's own part, which is what limits a machine with a graphics card.
static void PrepareBattle(benchmark::State& state) { ShowBattle(state, false); }
BENCHMARK(PrepareBattle)->Name("Flight/PrepareBattle");

static const Limit frame = Cost("Battle/FlyAndFire/1") <= Milliseconds(1);
static const Limit warships = Cost("Battle/FightWarships") <= Milliseconds(2);
static const Limit reward = Cost("Battle/CalcReward") <= Milliseconds(1);
// Twice the shots may cost little more than twice the time; this catches work that grows with the
// square of their number.
static const Limit moreShots = Cost("Battle/FlyAndFire/2") <= 2.3 * Cost("Battle/FlyAndFire/1");
static const Limit thinking = Cost("Battle/Think/16") <= Milliseconds(0.25);
// Sixteen pilots may cost 20 times one, which leaves a quarter over for looking out for each
// other; comparing all pairs in full would come nearer to 256 times.
static const Limit morePilots = Cost("Battle/Think/16") <= 20 * Cost("Battle/Think/1");
// The HUD may add 0.7 ms to a frame.
static const Limit page = Cost("Flight/UpdatePage/1") <= Cost("Flight/UpdatePage/0") + 0.7e6;
static const Limit pagePicture = Cost("Flight/DrawPage/process_time") <= Cost("DrawBusyFrame/process_time");
static const Limit picture = Cost("DrawBattle/High/process_time") <= 1.6 * Cost("DrawHangar/turned/process_time");
static const Limit plainPicture = Cost("DrawBattle/Low/process_time") <= 0.6 * Cost("DrawBattle/High/process_time");
static const Limit preparation = Cost("Flight/PrepareBattle") <= Milliseconds(2);
static const Limit birth = Cost("Battle/BuildNpcPlane") <= Milliseconds(2);
