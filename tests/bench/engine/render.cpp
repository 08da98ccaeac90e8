#include <benchmark/benchmark.h>

#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "tests/bench/Limits.h"

/// Adds a quad about `middle`, and gives the place of its first index. It shows the inner part of a texture, as sprites
/// do that share one.
static int AddQuad(Mesh& mesh, glm::vec2 middle, glm::vec2 size, ColorBytes color) {
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
    const glm::vec2 fromMiddle = corner - 0.5f;
    mesh.Vertices.push_back(
        {.Position = {middle + fromMiddle * size, 0}, .Color = color, .TexCoord = 0.5f + fromMiddle * 0.9f});
  }
  for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) mesh.Indices.push_back(first + corner);
  mesh.Changed();
  return static_cast<int>(mesh.Indices.size()) - 6;
}

static Ref<Texture> Dots(int size) {
  auto texture = New<Texture>(size, size);
  for (int i = 0; i < size * size; i++) texture->Pixels[i] = ColorBytes(255, i % 255, 0, i % 7 ? 200 : 0);
  return texture;
}

/// A busy battle on a machine without a graphics card: 200 quads of the interface in runs of ten with one texture,
/// which cover the screen once, over 1,000 particles that are new in each frame.
static void DrawBusyFrame(benchmark::State& state) {
  Screen::Resize(1280, 720);
  Screen::Open(false);
  const auto scene = SceneObject::Create("scene");
  auto& camera = SceneObject::Create("camera", scene)->Add<Camera>();
  camera.Orthographic = true;
  camera.Size = 360;
  camera.Owner().SetPosition({0, 0, -10});

  auto& particles = SceneObject::Create("particles", scene)->Add<Renderer>();
  particles.Mesh = New<Mesh>();
  particles.Material = New<Material>("Particle/Add");
  particles.Material->Set("_MainTex", Dots(64));

  const auto interface = New<DrawList>();
  const auto mesh = New<Mesh>();
  Ref<Texture> texture;
  for (int i = 0; i < 200; i++) {
    if (i % 10 == 0) texture = Dots(128);
    const int first = AddQuad(*mesh, {i % 20 * 64 - 608, i / 20 * 72 - 324}, {64, 72}, {});
    interface->Parts.push_back({.Mesh = mesh, .First = first, .Count = 6, .Texture = texture});
  }
  camera.Lists.push_back(interface);

  float turn = 0;
  for (auto _ : state) {
    turn += 0.01f;
    particles.Mesh->Vertices.clear();
    particles.Mesh->Indices.clear();
    for (int i = 0; i < 1000; i++) {
      const float angle = turn + i;
      AddQuad(*particles.Mesh, glm::vec2(std::cos(angle), std::sin(angle)) * (i * 0.35f), {16, 16},
              {255, 200, 100, 150});
    }
    mesh->Changed();
    Frame::Step();
    glFinish();
  }
  DestroyNow(scene);
}
BENCHMARK(DrawBusyFrame)->MeasureProcessCPUTime();

/// The work of all cores together: on two of them the frame takes 10 ms.
static const Limit busyFrame = Cost("DrawBusyFrame/process_time") <= Milliseconds(20);
