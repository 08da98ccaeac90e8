/*
 * Turns the living particles of a ParticleSystem into quads of an interface mesh. Play starts the
 * system's own emission or runs Throw, which emits by hand at intervals; Update asks for a new
 * mesh while there is something to draw, and FillMesh reads the particles again. Timers and throws
 * are tasks of the component, so starting or stopping cancels what ran before. Enabled components
 * register in a static list, through which they are played by id.
 */
#include "ui/widgets/effects/UIParticleSystem.h"

#include "engine/object/Clock.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/render/effects/TileGrid.h"

// Allocated and not freed, so it still exists when components are disabled during shutdown.
static auto& enabled = *new std::vector<UIParticleSystem*>;

void UIParticleSystem::Awake() {
  RaycastTarget = false;
  _system = Get<ParticleSystem>();
  // Update uses `_system` without a check, so a component without one has to be off.
  if (!_system) return SetEnabled(false);
  _system->MaxParticles = std::min(_system->MaxParticles, MaxParticleCount);
}

void UIParticleSystem::OnEnable() {
  Graphic::OnEnable();
  enabled.push_back(this);
  AutoPlay ? Play() : Stop(false);
}
void UIParticleSystem::OnDisable() {
  Graphic::OnDisable();
  std::erase(enabled, this);
  Stop(true);
}

// ---------------------------------------------------------------- playing

void UIParticleSystem::Play() {
  if (!_system) return;
  StopAllTasks();
  if (PlayMode == AutoPlayMode::Customize) {
    _system->Stop(false);
    Run(Throw());
  } else {
    _system->Play(false);
  }
}

void UIParticleSystem::Play(float duration) {
  // Comes first because it stops all tasks, and would end the timer too.
  Play();
  Run(StopAfter(duration));
}
Routine UIParticleSystem::StopAfter(float seconds) {
  co_await Seconds(seconds);
  Stop(false);
}

Routine UIParticleSystem::Throw() {
  // The loop flag is read after the wait, so a system that does not loop still gets one throw.
  do {
    _system->Emit(Count);
    co_await Seconds(Intervals);
  } while (_system->Loop);
}

void UIParticleSystem::Stop(bool clear) {
  if (!_system) return;
  StopAllTasks();
  _system->Stop(false);
  if (clear) _system->Clear(false);
  MarkVertices();
}

void UIParticleSystem::PlayByID(std::string_view id) {
  // Goes through a copy, so that a change to `enabled` during the calls cannot break the loop.
  const auto all = enabled;
  for (UIParticleSystem* effect : all) {
    if (!id.empty() && effect->Id == id) effect->Play();
  }
}
void UIParticleSystem::StopByID(std::string_view id) {
  const auto all = enabled;
  for (UIParticleSystem* effect : all) {
    if (!id.empty() && effect->Id == id) effect->Stop(false);
  }
}

void UIParticleSystem::Update() {
  const bool isPaused = Clock::Scale < 0.01f;
  if (isPaused && IgnoreTimeScale) _system->Simulate(Clock::UnscaledFrame());
  const bool hasParticles = !_system->Particles().empty();
  // Once the last particle is gone, `_isDrawn` causes one more rebuild, which empties the mesh.
  if (hasParticles || _isDrawn) MarkVertices();
  _isDrawn = hasParticles;
}

// ---------------------------------------------------------------- drawing

Ref<Texture> UIParticleSystem::MainTexture() { return Sprite.Get() ? Sprite->Texture : nullptr; }

bool UIParticleSystem::Looping() const { return _system && _system->Loop; }

void UIParticleSystem::FillMesh(VertexList& mesh) {
  if (!_system) return;
  for (const Particle& particle : _system->Particles()) {
    const glm::vec2 place = _system->LocalSpace ? particle.Position : Owner().PointToLocal(particle.Position);
    // Positive rotations turn clockwise: with size 10 and 90 degrees, `right` is (0, -5) and `up`
    // is (5, 0).
    const float angle = -glm::radians(particle.Rotation), half = particle.Size / 2;
    const glm::vec2 right = glm::vec2(std::cos(angle), std::sin(angle)) * half, up(-right.y, right.x);
    const ColorBytes color = ColorOf(particle);
    const auto& [min, max] = TexCoordsOf(particle);
    const auto corner = [&](glm::vec2 at, glm::vec2 texCoord) {
      return Vertex{.Position = {at, 0}, .Color = color, .TexCoord = texCoord};
    };
    mesh.AddQuad({corner(place - right - up, min), corner(place - right + up, {min.x, max.y}),
                  corner(place + right + up, max), corner(place + right - up, {max.x, min.y})});
  }
}

Color UIParticleSystem::ColorOf(const Particle& particle) const {
  if (UseParticleColor) return particle.Color;
  // An "overlay" of both colours: the darker the graphic, the darker the result.
  const ::Color& own = Color;
  const float ratio = std::clamp(BlendRatio, 0.0f, 1.0f);
  // With 0.25 and 0.8 the overlay is 0.4; a ratio of 1 keeps 0.25, and 0.5 gives 0.325.
  const auto blend = [&](float a, float b) {
    const float over = a < 0.5f ? 2 * a * b : 1 - 2 * (1 - a) * (1 - b);
    return over + (a - over) * ratio;
  };
  return {blend(own.r, particle.Color.r), blend(own.g, particle.Color.g), blend(own.b, particle.Color.b),
          own.a * ratio};
}

Rect UIParticleSystem::TexCoordsOf(const Particle& particle) const {
  const Rect whole = Sprite.Get() ? Sprite->Outer() : Rect{{0, 0}, {1, 1}};
  const glm::ivec2 tiles = TileGrid(_system->Tiles).Tiles;
  const int tile = _system->TileOf(particle);
  const glm::vec2 size = whole.Size() / glm::vec2(tiles);
  // In a grid of 4 by 2, tile 5 is column 1 of row 1, so over a whole texture its corner is (0.25,
  // 0.5).
  const glm::vec2 corner = whole.Min + size * glm::vec2(tile % tiles.x, tile / tiles.x);  // tiles count from below
  return {corner, corner + size};
}
