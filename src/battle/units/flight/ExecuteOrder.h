#pragma once
#include "engine/object/SceneObject.h"

class AeroController;
class FlyController;

namespace Tarn {

class PlayerPlaneHierarchyKeeper;

/// Lets the parts of the player's flight run one after the other, as long as he may fly.
class ExecuteOrder : public Component {
 public:
  Ref<PlayerPlaneHierarchyKeeper> Keeper;

  /// Starts the flight; only the first call does.
  void AwakeExecuteOrder();
  void ResetAllAfterBuildUnit();
  void ResetAllAfterDestoryUnit();
  void ResetModelAnchor();

  void Validate() override;
  void Update() override;
  void OnDestroy() override;

 private:
  bool _inited = false;
};

}  // namespace Tarn
