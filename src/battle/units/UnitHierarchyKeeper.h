#pragma once
#include "engine/object/SceneObject.h"

class MissileTarget;
class UnitManager;

namespace Tarn {

/// Owns what is seen of a unit: builds, hides and destroys it.
class UnitHierarchyKeeper : public Component {
 public:
  Ref<SceneObject> Root;
  Ref<SceneObject> Model;  // effects that follow the unit hang here
  int UnitId = 0;          // of the model that stands
  Ref<::UnitManager> UnitManager;
  Ref<::MissileTarget> MissileTarget;
  bool IsBuild = false;

  Ref<SceneObject> RootObj() const;

  void Validate() override;
  virtual void BuildUnit(const DictionaryRef& parameters, bool revive);
  virtual void DestroyUnit();
  virtual void ResetUnit();
  /// A unit that may return is only hidden.
  void DestroyOrHideObject();
};

}  // namespace Tarn
