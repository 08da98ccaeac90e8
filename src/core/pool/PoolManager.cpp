#include "core/pool/PoolManager.h"

#include "core/pool/PoolAttach.h"
#include "engine/type/Log.h"

namespace ObjectPooling {

void PoolManager::Init(const std::string& key, const Ref<SceneObject>& prefab, int preInitCount, bool hideInHierarchy) {
  if (!_attachedGo) _attachedGo = PoolAttach::MakeHolder("SceneObjectPool", this);
  const auto [pool, isNew] = _pools.try_emplace(key, prefab, _attachedGo, hideInHierarchy);
  if (!isNew) return Log::Error(key + "Already Inited");
  pool->second.PreInstantiate(preInitCount);
}

Ref<SceneObject> PoolManager::CreatePooled(const std::string& key, glm::vec3 position, const glm::quat& rotation) {
  const auto pool = _pools.find(key);
  return pool == _pools.end() ? nullptr : pool->second.Instantiate(position, rotation, glm::vec3(1));
}

void PoolManager::DestroyPooled(const std::string& key, const Ref<SceneObject>& object) {
  const auto pool = _pools.find(key);
  pool == _pools.end() ? Destroy(object) : pool->second.Recycle(object);
}

int PoolManager::ActiveCount() const {
  int count = 0;
  for (const auto& [key, pool] : _pools) count += pool.ActiveCount;
  return count;
}
int PoolManager::AvailableCount() const {
  int count = 0;
  for (const auto& [key, pool] : _pools) count += pool.Count();
  return count;
}
int PoolManager::TotalCount() const { return ActiveCount() + AvailableCount(); }

void PoolManager::Release() {
  for (auto& [key, pool] : _pools) pool.Release();
  _pools.clear();
}

}  // namespace ObjectPooling
