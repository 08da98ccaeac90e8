#include <benchmark/benchmark.h>

#include "engine/asset/SceneAsset.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/drawing/Card.h"
#include "tests/bench/Alone.h"
#include "tests/bench/Limits.h"

namespace fs = std::filesystem;

/// A bundle of content as it stands in the sources.
static Ref<Bundle> OpenSources(const std::string& name, const std::string& needs = "") {
  std::vector<Archive::Content> files;
  for (const auto& file : fs::recursive_directory_iterator("content/" + name)) {
    if (!file.is_regular_file()) continue;
    files.push_back({file.path().lexically_relative("content/" + name).generic_string(), ReadFile(file.path())});
  }
  return LoadBundle(Archive::Make(files, name + needs), name)->Bundle;
}

/// The hangar with a plane, as players see it behind the main page, on a machine without a graphics card. Turned by a
/// player all of it is drawn anew, at rest it is kept.
static void DrawHangar(benchmark::State& state, float turn) {
  Screen::Resize(1280, 720);
  Screen::Open(false);
  const Alone alone;
  Frame::Step();
  const auto resources = OpenSources("resources"), paint = OpenSources("plane/material"),
             glass = OpenSources("glass/hangar"),
             planes = OpenSources("plane/playerprefab", "\nplane/material\nglass/hangar\nresources");
  const auto hall = SceneObject::Create("hall");
  for (const auto& root : resources->Load<SceneAsset>("Level2")->Build()) {
    if (root->Name != "Han") root->SetParent(hall);
  }
  const auto add = [&](const char* name, glm::vec3 place, float turn) {
    const auto plane = Instantiate(planes->Load<SceneObject>(name), place, glm::angleAxis(turn, glm::vec3(0, 1, 0)));
    plane->SetParent(hall);
    return plane->GetAllInChildren<Renderer>();
  };
  add("F35", {0, 2, 0}, 0.66f);
  for (const auto& parked : {add("RAFALE", {14.5f, 2, -23}, 0.66f), add("F15", {-15, 2, -24}, -0.8f)}) {
    for (const auto& renderer : parked) {  // as `Han` does
      renderer->Values.Set("_TintColor", Color{0.22f, 0.24f, 0.31f, 1});
      for (const auto* keyword : {"_SMOOTH", "_SHADOW"}) renderer->Values.Keyword(keyword, false);
    }
  }

  for (int i = 0; i < 40; i++) Frame::Step();  // reads pictures, compiles shaders, and comes to rest
  glFinish();
  const auto camera = Camera::Main();
  for (auto _ : state) {
    camera->Owner().SetRotation(camera->Owner().Rotation() * glm::angleAxis(turn, glm::vec3(0, 1, 0)));
    turn = -turn;
    Frame::Step();
    glFinish();
  }
  DestroyNow(hall);
}
BENCHMARK_CAPTURE(DrawHangar, turned, 0.001f)->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(DrawHangar, resting, 0)->MeasureProcessCPUTime();

/// Together, all cores worked 32 ms on it where that frame took them 8. In 16 ms, four cores have 64 for both.
static const Limit hangar = Cost("DrawHangar/turned/process_time") <= 5 * Cost("DrawBusyFrame/process_time");
/// A frame in which nothing has changed shows the last one.
static const Limit resting = Cost("DrawHangar/resting/process_time") <= 0.2 * Cost("DrawHangar/turned/process_time");
