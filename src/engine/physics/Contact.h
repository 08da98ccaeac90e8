#pragma once
#include "engine/physics/Collider.h"

/// What the receiver's collider touches.
struct Contact {
  /// The other collider. It may have gone meanwhile, back into its pool or for good.
  Ref<::Collider> Collider;
  /// The object that has it: layer, tag and name can be read in any case.
  Ref<SceneObject> Object;
  /// The root of that object as it was when they met.
  Ref<SceneObject> Root;
  /// Where the receiver's object was when they met: a fast shot has flown on since.
  glm::vec3 Place{0};
};

/// A component that hears what the colliders of its own object touch, while it is enabled. In each fixed step comes one
/// notice for each pair; what a shot meets on its way comes in that order.
class ContactHandler {
 public:
  virtual ~ContactHandler() = default;
  virtual void OnContactBegin(const Contact&) {}
  /// In each further step in which they touch.
  virtual void OnContactStay(const Contact&) {}
  /// The colliders have parted, or the other one has gone.
  virtual void OnContactEnd(const Contact&) {}
};
