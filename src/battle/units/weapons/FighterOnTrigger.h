#pragma once
#include <glm/vec3.hpp>

#include "engine/physics/Contact.h"

class FlagHierarchyKeeper;
class UnitManager;

namespace Tarn {

/// Stands on a plane's collider: what it touches makes the plane crash, or is a flag. Only the client that flies the
/// plane acts.
class FighterOnTrigger : public Component, public ContactHandler {
 public:
  FighterOnTrigger();

  bool AntiPenetration = true;  // also look at the way between two frames

  /// The plane crashes.
  void ApplyDamage();
  void CollisionCheck(const Ref<SceneObject>& go);
  /// Whether the plane went through the ground since the last frame.
  bool RaycastCheck();

  /// Fits its box to the plane that is seen.
  void Validate() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnContactBegin(const Contact& contact) override;

 private:
  bool IsFlownHere() const;
  void TouchFlag(const SceneObject& object);

  float _minY = 0;
  Ref<UnitManager> _unitManager;
  glm::vec3 _lastPosition{0};  // the middle of the world: none yet
  DictionaryRef _applyDamageParameters;
  static inline int _uniqIndex = 0;  // counts all crashes; the server's answer names one by this number
};

}  // namespace Tarn
