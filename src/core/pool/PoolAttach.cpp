/*
 * Ties a pool to a scene object: MakeHolder creates the object, the counts are asked from the
 * manager, and the object's end releases the pool. Without a manager the counts are 0.
 */
#include "core/pool/PoolAttach.h"

namespace ObjectPooling {

Ref<SceneObject> PoolAttach::MakeHolder(const std::string& name, const Ref<IPoolManager>& manager) {
  auto holder = SceneObject::Create(name);
  holder->Add<PoolAttach>().PoolManager = manager;
  holder->SetPosition({0, 0, 5000});
  return holder;
}

int PoolAttach::TotalCount() const { return PoolManager ? PoolManager->TotalCount() : 0; }
int PoolAttach::ActiveCount() const { return PoolManager ? PoolManager->ActiveCount() : 0; }
int PoolAttach::AvailableCount() const { return PoolManager ? PoolManager->AvailableCount() : 0; }

void PoolAttach::OnDestroy() {
  // A holder whose PoolManager was set to null, as GenericPoolManager does when it is set up
  // again, ends without touching a pool.
  if (PoolManager) PoolManager->Release();
}

}  // namespace ObjectPooling
