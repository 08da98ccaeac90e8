#pragma once
#include <map>
#include <string>

#include "core/Singleton.h"
#include "core/pool/IPoolManager.h"
#include "core/pool/ObjectPool.h"

namespace ObjectPooling {

/// Pools of whole scene objects by name. They end with the scene that was active when the first was made.
///   PoolManager::Inst()->Init("BoatExplosion", prefab, 5);
///   auto explosion = PoolManager::Inst()->CreatePooled("BoatExplosion", position, rotation);
class PoolManager : public Singleton<PoolManager>, public IPoolManager {
 public:
  void Init(const std::string& key, const Ref<SceneObject>& prefab, int preInitCount, bool hideInHierarchy = false);
  /// None when there is no such pool.
  Ref<SceneObject> CreatePooled(const std::string& key, glm::vec3 position, const glm::quat& rotation);
  /// Gives the object back; without its pool it is destroyed.
  void DestroyPooled(const std::string& key, const Ref<SceneObject>& object);

  int ActiveCount() const override;
  int TotalCount() const override;
  int AvailableCount() const override;
  void Release() override;

 private:
  Ref<SceneObject> _attachedGo;
  std::map<std::string, SceneObjectPool> _pools;
};

}  // namespace ObjectPooling
