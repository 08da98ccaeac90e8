#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/render/effects/Emitter.h"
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
  for (const Case& given : {Case{0.45f, 4}, {0.1f, 12}, {0.5f, 17}, {0.9f, 10}, {0.48f, 10}, {0.2f, 17}}) {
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
  system.Clear();
  for (const int count : {3, 2, 3}) {  // the first ones make room for the last, though nobody has looked
    system.Emit(count);
    system.Simulate(0.6f);
  }
  CHECK(system.Particles().size() == 3);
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
  CHECK(glm::distance(system.Particles()[0].Position, {0, -9.81f / 8, 101}) < 0.001f);
}

TEST_CASE("what moves fast leaves its particles evenly along its way") {
  TestWorld world;
  auto& system = AddSystem();
  system.LocalSpace = false;
  system.StartSpeed = 0;
  system.Rate = 40;
  system.InheritVelocity = 0.5f;
  system.Simulate(0.01f);
  system.Clear();
  system.Owner().SetPosition({80, 0, 0});
  system.Simulate(0.1f);
  REQUIRE(system.Particles().size() == 4);
  for (size_t i = 1; i < 4; i++) {
    // 20 apart, but those that are older have flown on with half its speed of 800.
    const glm::vec3 way = system.Particles()[i].Position - system.Particles()[i - 1].Position;
    CHECK(way.x == doctest::Approx(20 - 0.025f * 400));
  }

  // From another place nothing leads there.
  system.Clear();
  system.Owner().SetPosition({5000, 0, 0});
  system.Simulate(0.1f);
  CHECK(system.Particles()[0].Position.x == doctest::Approx(5000));
}

TEST_CASE("new particles begin where their object has come in this frame, whatever moves it") {
  TestWorld world;
  auto& system = AddSystem();
  system.StartSpeed = 0;
  system.Rate = 100;
  system.LocalSpace = false;
  const auto fly = [](SceneObject& object) -> Routine {
    for (;; co_await NextFrame) object.SetPosition(object.Position() + glm::vec3(0, 0, 10));
  };
  system.Run(fly(system.Owner()));
  for (int i = 0; i < 5; i++) Frame::Step(0.05);
  CHECK(system.Owner().Position().z - system.Particles().back().Position.z < 3);
}

TEST_CASE("an emitter makes particles only while it is told to") {
  TestWorld world;
  auto& emitter = SceneObject::Create("emitter")->Add<Emitter>();
  emitter.StartSpeed = 0;
  emitter.LocalVelocity = {0, 0, -10};
  emitter.Rate = 100;
  emitter.Owner().SetEuler({0, 90, 0});
  emitter.LocalSpace = false;
  Frame::Step(0.1);
  REQUIRE(!emitter.Particles().empty());
  CHECK(glm::distance(emitter.Particles()[0].Velocity, {-10, 0, 0}) < 0.001f);
  emitter.Emitting = false;
  const size_t before = emitter.Particles().size();
  Frame::Step(0.1);
  CHECK(emitter.Particles().size() == before);
}

TEST_CASE("no system makes more particles than a frame can bear") {
  const auto object = SceneObject::Create("particles");
  auto& system = object->Add<ParticleSystem>();
  system.MaxParticles = INT_MAX;
  system.Rate = 1e12f;
  for (const float duration : {5.0f, 1e-30f}) {
    system.Duration = duration;
    system.Play();
    system.Simulate(0.1f);
    system.Emit(INT_MAX);
    CHECK(system.Particles().size() == 10'000);
  }
  DestroyNow(object);
}
