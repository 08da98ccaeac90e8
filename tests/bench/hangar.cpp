#include <benchmark/benchmark.h>

#include "engine/asset/Folders.h"
#include "engine/asset/SceneAsset.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/drawing/Card.h"
#include "hangar/ViewControl.h"
#include "tests/bench/Limits.h"
#include "tests/bench/Once.h"
#include "tools/pack/Packer.h"

static Ref<Bundle> Open(const std::string& name) {
  static const bool isPacked = PackContent("content", "build/data", Folders::Platform).empty();
  if (!isPacked) std::abort();
  const std::string folder = name == "resources" ? "build/data/" : "build/data/" + std::string(Folders::Platform) + "/";
  return LoadBundle(ReadFile(folder + name), name)->Bundle;
}

/// With a plane, as players see it behind the main page.
static void BuildHangar(bool isBurning) {
  Screen::Resize(1280, 720);
  Screen::Open(false);
  static std::map<std::string, Ref<Bundle>> bundles;
  for (const char* name : {"resources", "plane/material", "plane/material(1024)", "glass/hangar", "missile/prefab",
                           "props", "plane/playerprefab", "gameetc"}) {
    bundles[name] = Open(name);
  }
  const auto load = [](const char* bundle, const char* name) { return bundles[bundle]->Load<SceneObject>(name); };
  const auto hall = SceneObject::Create("hall");
  for (const auto& root : bundles["resources"]->Load<SceneAsset>("Level2")->Build()) {
    if (root->Name != "Han") root->SetParent(hall);
  }
  const auto add = [&](const char* name, glm::vec3 place, float turn) {
    return Instantiate(load("plane/playerprefab", name), place, glm::angleAxis(turn, glm::vec3(0, 1, 0)));
  };
  const auto shown = add("F35", {0, 2, 0}, 0.66f);
  for (const char* mount : {"ML0", "MR0"}) Instantiate(load("missile/prefab", "MissileA"), shown->Find(mount));
  for (const char* mount : {"ML1", "MR1"}) Instantiate(load("missile/prefab", "MissileF"), shown->Find(mount));
  if (isBurning) Instantiate(load("gameetc", "EngineFlameV5_Agility"), shown->Find("EL"));
  for (const auto& parked : {add("RAFALE", {14.5f, 2, -23}, 0.66f), add("F15", {-15, 2, -24}, -0.8f)}) {
    for (const auto& renderer : parked->GetAllInChildren<Renderer>()) {  // as `Han` does
      renderer->Values.Set("_TintColor", Color{0.22f, 0.24f, 0.31f, 1});
      for (const auto* keyword : {"_SMOOTH", "_SHADOW"}) renderer->Values.Keyword(keyword, false);
    }
  }

  hall->GetInChildren<ViewControl>()->ResetToFocusedPosAndRotImmediatly();
  for (int i = 0; i < 40; i++) Frame::Step();  // reads pictures, compiles shaders, and comes to rest
  glFinish();
}

/// On a machine without a graphics card. Turned by a player all of it is drawn anew; what neither turns nor burns is
/// kept.
static void DrawHangar(benchmark::State& state, float turn) {
  Once([=] { BuildHangar(turn != 0); });
  const auto camera = Camera::Main();
  for (auto _ : state) {
    camera->Owner().SetRotation(camera->Owner().Rotation() * glm::angleAxis(turn, glm::vec3(0, 1, 0)));
    turn = -turn;
    Frame::Step();
    glFinish();
  }
}
BENCHMARK_CAPTURE(DrawHangar, turned, 0.001f)->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(DrawHangar, resting, 0)->MeasureProcessCPUTime();

/// The paint of a plane takes most of the wait when it is shown for the first time.
static void PaintCoat(benchmark::State& state) {
  for (auto _ : state) {
    benchmark::DoNotOptimize(Open("plane/material")->Load<Material>("F35"));
  }
}
BENCHMARK(PaintCoat)->MeasureProcessCPUTime();

/// Together, all cores worked 32 ms on it where that frame took them 8. In 16 ms, four cores have 64 for both.
static const Limit hangar = Cost("DrawHangar/turned/process_time") <= 5 * Cost("DrawBusyFrame/process_time");
/// A frame in which nothing has changed shows the last one.
static const Limit resting = Cost("DrawHangar/resting/process_time") <= 0.2 * Cost("DrawHangar/turned/process_time");
/// Nobody notices 50 ms when he looks at another plane. Its model and its pictures' way to the card want most of them.
static const Limit painting = Cost("PaintCoat/process_time") <= 2 * Cost("DrawBusyFrame/process_time");
