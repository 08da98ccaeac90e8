#include "engine/render/effects/ParticleSystem.h"

#include <glm/gtc/constants.hpp>

#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "engine/render/effects/TileGrid.h"

// Limits, so that every frame ends whatever a system is set to.
static constexpr int kMost = 10'000;
static constexpr float kShortestTurn = 0.001f;

void ParticleSystem::OnEnable() {
  if (AutoPlay) Play(false);
}
void ParticleSystem::OnDisable() {
  _playing = false;
  _last.reset();
  Clear(false);
}
void ParticleSystem::LateUpdate() { Simulate(Clock::Frame()); }

/// Makes no list of the children: shots do this all the time.
static void ForChildren(const SceneObject& object, void (ParticleSystem::*operation)(bool)) {
  for (int i = 0; i < object.ChildCount(); i++) {
    const SceneObject& child = object.Child(i);
    if (!child.Active()) continue;
    if (const auto particles = child.Get<ParticleSystem>()) ((*particles).*operation)(false);
    ForChildren(child, operation);
  }
}

void ParticleSystem::Play(bool childrenToo) {
  _playing = true;
  _time = _due = 0;
  if (childrenToo) ForChildren(Owner(), &ParticleSystem::Play);
}
void ParticleSystem::Stop(bool childrenToo) {
  _playing = false;
  if (childrenToo) ForChildren(Owner(), &ParticleSystem::Stop);
}
void ParticleSystem::Clear(bool childrenToo) {
  _particles.clear();
  if (childrenToo) ForChildren(Owner(), &ParticleSystem::Clear);
}

// ---------------------------------------------------------------- new particles

static glm::vec3 DirectionWithin(float degrees) {
  // Evenly over this part of a sphere, whose slices of the same height have the same surface.
  const float height = Random::Range(std::cos(glm::radians(degrees)), 1.0f);
  const float turn = Random::Range(0.0f, glm::two_pi<float>()), width = std::sqrt(1 - height * height);
  return {std::cos(turn) * width, std::sin(turn) * width, height};
}

void ParticleSystem::Emit(int count) {
  for (int i = std::min(count, kMost); i > 0; i--) Make(0, {}, {});
}

void ParticleSystem::Make(float age, glm::vec3 back, glm::vec3 inherited) {
  const auto most = static_cast<size_t>(std::clamp(MaxParticles, 0, kMost));
  if (_particles.size() >= std::min(_most, most)) CatchUp();
  if (_particles.size() >= most) return;
  const auto varied = [&](float value) { return value * Random::Range(1 - Spread, 1 + Spread); };
  glm::vec3 direction(0, 0, 1), place(0);
  if (Shape == EmitShape::Sphere) {
    direction = DirectionWithin(180);
    place = direction * Radius;
  } else if (Shape == EmitShape::Cone) {
    direction = DirectionWithin(Angle);
    place = glm::vec3(glm::vec2(direction), 0) * (Angle > 0 ? Radius / std::sin(glm::radians(Angle)) : 0);
  }
  const glm::vec3 velocity = direction * varied(StartSpeed) + ExtraVelocity();
  Particle made;
  made.Position = LocalSpace ? place : Owner().PointToWorld(place) - back;
  made.Velocity = LocalSpace ? velocity : Owner().DirectionToWorld(velocity) + inherited;
  made.Rotation = Random::Range(0.0f, StartRotation);
  made.Lifetime = made.Left = varied(StartLifetime);
  made.Size = made.StartSize = varied(StartSize);
  made.Color = made.StartColor = StartColor;
  made.Left -= age;
  if (made.Left <= 0) return;
  Move(made, age);
  made.Seen = _now;
  _lastEnd = std::max(_lastEnd, _now + made.Left);
  _areOld = true;
  _particles.push_back(made);
}

void ParticleSystem::Follow() {
  const glm::vec3 now = Owner().Position();
  _way = _last ? now - *_last : glm::vec3(0);
  _last = now;
}

void ParticleSystem::EmitDue(float seconds) {
  const float before = _due, step = seconds;
  bool isNewTurn;
  do {
    const float end = std::min(_time + seconds, Duration);
    _due += Rate * (end - _time);
    for (const Burst& burst : Bursts) {
      if (burst.Time >= _time && burst.Time < end) _due += static_cast<float>(burst.Count);
    }
    seconds -= end - _time;
    isNewTurn = Loop && end == Duration && Duration > kShortestTurn;
    _time = isNewTurn ? 0 : end;
  } while (isNewTurn && seconds > 0);

  // A missile comes far in a frame: they are made evenly along its way, or its smoke would be a row of dots. What has
  // jumped to another place left nothing in between.
  constexpr float kFastest = 3000;
  const bool hasJumped = glm::length(_way) > kFastest * step;
  const glm::vec3 way = LocalSpace || hasJumped ? glm::vec3(0) : _way;
  const glm::vec3 inherited = step > 0 ? way / step * InheritVelocity : glm::vec3(0);
  _due = std::min(_due, static_cast<float>(kMost));
  const float whole = std::floor(_due), made = _due - before;
  for (float i = 1; i <= whole; i++) {
    const float ago = std::clamp(1 - (i - before) / made, 0.0f, 1.0f);
    Make(ago * step, way * ago, inherited);
  }
  _due -= whole;
}

// ---------------------------------------------------------------- living particles

void ParticleSystem::Simulate(float seconds) {
  constexpr float kLongest = 3600;
  seconds = std::min(seconds, kLongest);
  Follow();
  _now += seconds;
  _areOld = true;
  if (_now >= _lastEnd) _particles.clear();
  if (!_playing) return;
  if (Loop || _time < Duration) {
    EmitDue(seconds);
  } else if (_particles.empty()) {
    _playing = false;
  }
}

void ParticleSystem::CatchUp() const {
  for (Particle& particle : _particles) {
    const auto since = static_cast<float>(_now - particle.Seen);
    particle.Left -= since;
    if (particle.Left > 0 && since > 0) Move(particle, since);
    particle.Seen = _now;
  }
  std::erase_if(_particles, [](const Particle& particle) { return particle.Left <= 0; });
  constexpr size_t kFew = 32;
  _most = std::max(kFew, _particles.size() * 2);
}

int ParticleSystem::TileOf(const Particle& particle) const {
  const float age = particle.Age(), part = FrameOverLife.Keys.empty() ? age : FrameOverLife.At(age);
  const TileGrid grid(Tiles);
  const int count = Row < 0 ? grid.Count() : grid.Tiles.x;
  const int tile = std::clamp(static_cast<int>(part * static_cast<float>(count)), 0, count - 1);
  return tile + std::clamp(Row, 0, grid.Tiles.y - 1) * grid.Tiles.x;
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
  const float fall = 9.81f * Gravity * seconds;
  particle.Position += (particle.Velocity - glm::vec3(0, fall / 2, 0)) * seconds;
  particle.Velocity.y -= fall;
  particle.Rotation += RotationSpeed * seconds;
}

const std::vector<Particle>& ParticleSystem::Particles() const {
  if (std::exchange(_areOld, false)) {
    CatchUp();
    for (Particle& particle : _particles) Change(particle);
  }
  return _particles;
}

void ParticleSystem::Change(Particle& particle) const {
  const float age = particle.Age();
  if (!SizeOverLife.Keys.empty()) particle.Size = particle.StartSize * SizeOverLife.At(age);
  if (ColorOverLife.Colors.empty() && ColorOverLife.Alphas.empty()) return;
  const Color &start = particle.StartColor, now = ColorOverLife.At(age);
  particle.Color = {start.r * now.r, start.g * now.g, start.b * now.b, start.a * now.a};
}
