#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "config/places/Coord.h"
#include "engine/type/Value.h"

class SceneObject;
class Unit;
class UnitManager;
namespace Tarn {
class UnitHierarchyKeeper;
}

/// Joins what the room's server knows of a unit to the unit in the scene: it is born, dies and returns as the records
/// say.
class UnitBridge : public Object {
 public:
  UnitBridge(const Ref<Unit>& unit, const Ref<Tarn::UnitHierarchyKeeper>& keeper);

  const Ref<::UnitManager> UnitManager;

  Ref<SceneObject> RootObject() const;
  Ref<SceneObject> Model() const;
  // ---- the model's place
  glm::vec3 Position() const;
  glm::vec3 Forward() const;
  glm::quat Rotation() const;
  glm::vec3 EulerAngles() const;

  // What is not finite is left out.
  void SetCoord(const Ref<Coord>& coord);
  void SetPositionAndRotation(glm::vec3 position, const glm::quat& rotation);
  void SetPosition(glm::vec3 position);
  void SetRotation(const glm::quat& rotation);

  /// The unit's record has changed.
  void UpdateUnitData();
  void Born(const Ref<Coord>& coord);
  void Revive(const Ref<Coord>& coord);
  void Die(const Ref<Coord>& coord);
  /// A round ends: the record that follows builds the unit anew.
  void RoundReset();

 protected:
  const Ref<Unit> _unit;
  const Ref<Tarn::UnitHierarchyKeeper> _keeper;

 private:
  void Appear(const Ref<Coord>& coord, bool again);
  void Tell(const char* event) const;

  bool _isInited = false;
  bool _isDie = false;
};
