#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/graphics/Graphic.h"

class ParticleSystem;
struct Particle;

/// Draws the particles of the system beside it as a part of the interface. Some are played by name, wherever they are:
///   UIParticleSystem::PlayByID("TechUpgrade");
class UIParticleSystem : public Graphic {
 public:
  /// `Default` plays the system as it is. `Customize` throws `Count` particles every `Intervals` seconds; once, when
  /// the system does not loop.
  enum class AutoPlayMode : uint8_t { Default, Customize };

  std::string Id;
  Marked<Ref<::Sprite>, &UIParticleSystem::MarkMaterial> Sprite{this};
  /// Plays whenever the component is enabled.
  bool AutoPlay = true;
  AutoPlayMode PlayMode = AutoPlayMode::Default;
  int Count = 1;
  float Intervals = 0.3f;
  /// The system makes no more than this.
  int MaxParticleCount = 15;
  /// Draws particles in their own colours, or else in the graphic's, with theirs mixed in if `BlendRatio` is below 1.
  bool UseParticleColor = true;
  float BlendRatio = 1;
  /// Goes on while the game is paused.
  bool IgnoreTimeScale = false;

  void Play();
  /// Plays, and stops after `duration` seconds.
  void Play(float duration);
  /// Living particles still finish, or vanish with `clear`.
  void Stop(bool clear);
  bool Looping() const;
  // All enabled ones with this id.
  static void PlayByID(std::string_view id);
  static void StopByID(std::string_view id);

  void FillMesh(VertexList& mesh) override;
  Ref<Texture> MainTexture() override;

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  Routine Throw();
  Routine StopAfter(float seconds);
  ::Color ColorOf(const Particle& particle) const;
  Rect TexCoordsOf(const Particle& particle) const;

  Ref<ParticleSystem> _system;
  bool _isDrawn = false;
};
