#include <doctest/doctest.h>

#include "engine/render/effects/ParticleSystem.h"
#include "tests/engine/object.h"

static ParticleSystem& AddSystem(const Ref<SceneObject>& parent = nullptr) {
  const auto owner = SceneObject::Create("system", parent);
  owner->SetActive(false);
  auto& system = owner->Add<ParticleSystem>();
  system.Shape = ParticleSystem::EmitShape::Point;
  system.StartLifetime = 1;
  system.StartSpeed = 2;
  owner->SetActive(true);
  return system;
}

TEST_CASE("particles come by rate and in bursts, and end") {
  TestWorld world;
  auto& system = AddSystem();
  system.Duration = 2;
  system.Bursts = {{.Time = 0.5f, .Count = 7}};
  struct Case {
    float Seconds;
    size_t Alive;
  };
  for (const Case& given : {Case{0.45f, 4}, {0.1f, 12}, {0.5f, 17}, {0.9f, 14}, {0.65f, 23}}) {
    system.Simulate(given.Seconds);
    CHECK(system.Particles().size() == given.Alive);
  }

  system.Loop = false;
  system.Play();
  for (int i = 0; i < 20; i++) system.Simulate(0.11f);
  CHECK((system.Playing() && !system.Particles().empty()));
  for (int i = 0; i < 10; i++) system.Simulate(0.11f);
  CHECK((!system.Playing() && system.Particles().empty()));

  system.MaxParticles = 5;
  system.Emit(9);
  CHECK(system.Particles().size() == 5);
  system.Owner().SetActive(false);
  CHECK(system.Particles().empty());

  auto& child = AddSystem(&system.Owner());
  system.Owner().SetActive(true);
  system.Stop();
  CHECK(!child.Playing());
  system.Play(false);
  CHECK(!child.Playing());
}

TEST_CASE("particles fly, fall, grow and fade") {
  TestWorld world;
  auto& system = AddSystem();
  system.Stop();
  system.Owner().SetPosition({0, 0, 100});
  system.SizeOverLife.Keys = {{.Time = 0, .Value = 1, .Out = 2}, {.Time = 1, .Value = 3, .In = 2}};
  system.ColorOverLife.Colors = {{0, {1, 1, 1, 1}}, {1, {1, 1, 1, 0}}};
  system.RotationSpeed = 90;
  system.Emit(1);
  system.Simulate(0.5f);
  const Particle& particle = system.Particles()[0];
  CHECK(particle.Position == glm::vec3(0, 0, 1));
  CHECK(particle.Size == doctest::Approx(2));
  CHECK((particle.Color.a == doctest::Approx(0.5f) && particle.Rotation == 45));

  system.Clear();
  system.LocalSpace = false;
  system.Gravity = 1;
  system.Emit(1);
  system.Owner().SetPosition({50, 0, 0});
  system.Simulate(0.5f);
  CHECK(glm::distance(system.Particles()[0].Position, {0, -9.81f / 4, 101}) < 0.001f);
}
