#pragma once
#include <vector>

#include "engine/object/KeyCurve.h"
#include "engine/object/SceneObject.h"
#include "engine/render/effects/Gradient.h"

struct Particle {
  glm::vec3 Position{0}, Velocity{0};
  float Rotation = 0;  // in degrees, clockwise
  float Size = 1;
  ::Color Color;
  /// The seconds that remain of its life, and those of all of it.
  float Left = 0, Lifetime = 0;
  /// The system's time at which all this is so.
  double Seen = 0;

  // The particle as it was made: size and colour change from there.
  float StartSize = 1;
  ::Color StartColor;

  /// 0..1
  float Age() const { return 1 - Left / Lifetime; }
};

/// Makes small short-lived things and moves them, in game time: sparks, smoke, confetti. A `ParticleRenderer` beside it
/// shows them in the world; other code can show them, too: see `Particles`. They are gone when it is disabled.
class ParticleSystem : public Component {
 public:
  static constexpr int LateOrder = 15;  // after all that moves the object, or particles would begin where it was

  /// Where particles begin, and which way they fly: ahead, ahead within an angle, or outwards.
  enum class EmitShape : uint8_t { Point, Cone, Sphere };
  struct Burst {
    float Time = 0;  // since the turn began
    int Count = 10;
  };

  // ---- how many, and when
  bool AutoPlay = true;
  /// Of one turn, in seconds. Without `Loop` there is only one.
  float Duration = 5;
  bool Loop = true;
  float Rate = 10;  // a second
  std::vector<Burst> Bursts;
  int MaxParticles = 1000;

  // ---- what new particles are like
  EmitShape Shape = EmitShape::Cone;
  float Radius = 0, Angle = 25;
  float StartLifetime = 5, StartSpeed = 5, StartSize = 1;
  /// By which share lifetime, speed and size differ from particle to particle.
  float Spread = 0;
  /// Rotations at the start lie between 0 and this, in degrees.
  float StartRotation = 0;
  Color StartColor{1, 1, 1, 1};
  /// How much of the object's own velocity particles take along, unless they move with it anyway.
  float InheritVelocity = 0;

  // ---- what becomes of particles
  float Gravity = 0;  // of 9.81
  float RotationSpeed = 0;
  /// Times the size and the colour at the start; without keys they stay.
  KeyCurve SizeOverLife;
  Gradient ColorOverLife;
  /// Particles move with the object.
  bool LocalSpace = true;

  // ---- pictures that run within a texture, once in a life: tiles across and down
  glm::vec2 Tiles{1};
  /// Only the tiles of this row, from the top; -1 is all of them.
  int Row = -1;
  /// Which share of the tiles has been shown by each moment of a life, in place of a steady run.
  KeyCurve FrameOverLife;

  /// Plays from the beginning, with the systems of active objects below this one.
  void Play(bool childrenToo = true);
  /// Makes no more particles. Those that live finish.
  void Stop(bool childrenToo = true);
  /// Takes all particles away.
  void Clear(bool childrenToo = true);
  void Emit(int count);
  /// Moves on by so many seconds, beside the game's time.
  void Simulate(float seconds);
  /// True until `Stop`, or until a system that does not loop has lost its last particle.
  bool Playing() const { return _playing; }

  /// In the object's space, or in the world.
  const std::vector<Particle>& Particles() const;
  /// The number of the tile that shows the particle now, counted row by row.
  int TileOf(const Particle& particle) const;

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 protected:
  /// A speed that new particles get beside the one from the shape; in the object's space.
  virtual glm::vec3 ExtraVelocity() const { return {}; }

 private:
  /// How far the object has come in this step.
  void Follow();
  void EmitDue(float seconds);
  /// Makes a particle that is so many seconds old already. At its beginning the object was `back` from where it is now.
  void Make(float age, glm::vec3 back, glm::vec3 inherited);
  void Move(Particle& particle, float seconds) const;
  void Change(Particle& particle) const;
  /// Moves all particles to where they are now, and drops those that have ended.
  void CatchUp() const;

  // Computed only when somebody asks for them: most particles are never seen.
  mutable std::vector<Particle> _particles;
  mutable bool _areOld = false;
  mutable size_t _most = 0;  // with so many it is time to drop some
  double _now = 0, _lastEnd = 0;
  bool _playing = false;
  float _time = 0;                 // of this turn
  float _due = 0;                  // parts of a particle that the rate has made
  std::optional<glm::vec3> _last;  // where the object was
  glm::vec3 _way{0};               // from there
};
