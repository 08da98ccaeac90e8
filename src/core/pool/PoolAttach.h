#pragma once
#include "core/pool/IPoolManager.h"
#include "engine/object/SceneObject.h"

namespace ObjectPooling {

/// Ends pools together with the object that holds their waiting objects.
class PoolAttach : public Component {
 public:
  /// A holder for the waiting objects, far out of the play area.
  static Ref<SceneObject> MakeHolder(const std::string& name, const Ref<IPoolManager>& manager);

  Ref<IPoolManager> PoolManager;

  int TotalCount() const;
  int ActiveCount() const;
  int AvailableCount() const;

  void OnDestroy() override;
};

}  // namespace ObjectPooling
