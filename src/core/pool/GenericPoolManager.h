#pragma once
#include <optional>
#include <string>

#include "core/Singleton.h"
#include "core/pool/ObjectPool.h"
#include "core/pool/PoolAttach.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

namespace ObjectPooling {

/// The pool of a template that is known by its component T. It ends with the scene that was active at `Init`.
///   GenericPoolManager<BulletMove>::Inst()->Init(prefab, 15);
///   auto bullet = GenericPoolManager<BulletMove>::Inst()->CreatePooled(position, rotation);
template <class T>
class GenericPoolManager : public Singleton<GenericPoolManager<T>>, public IPoolManager {
 public:
  void Init(const Ref<T>& prefab, int preInitCount, bool hideInHierarchy = false);
  /// None when there is no pool.
  Ref<T> CreatePooled(glm::vec3 position, const glm::quat& rotation);
  /// Gives the object back; without a pool it is destroyed.
  void DestroyPooled(const Ref<T>& object);

  int ActiveCount() const override { return _pool ? _pool->ActiveCount : 0; }
  int TotalCount() const override { return ActiveCount() + AvailableCount(); }
  int AvailableCount() const override { return _pool ? _pool->Count() : 0; }
  void Release() override;

 private:
  Ref<SceneObject> _attachedGo;
  bool _inited = false;
  std::optional<ObjectPool<T>> _pool;
};

template <class T>
void GenericPoolManager<T>::Init(const Ref<T>& prefab, int preInitCount, bool hideInHierarchy) {
  if (_attachedGo) _attachedGo->Get<PoolAttach>()->PoolManager = nullptr;  // its end must not take the new pool along
  _attachedGo = PoolAttach::MakeHolder(std::string(TypeOf<T>().Name) + "Pool", this);
  _pool.emplace(prefab, _attachedGo, hideInHierarchy);
  _pool->PreInstantiate(preInitCount);
  _inited = true;
}

template <class T>
Ref<T> GenericPoolManager<T>::CreatePooled(glm::vec3 position, const glm::quat& rotation) {
  if (!_inited) Log::Error("Not Init");
  return _pool ? _pool->Instantiate(position, rotation, glm::vec3(1)) : nullptr;
}

template <class T>
void GenericPoolManager<T>::DestroyPooled(const Ref<T>& object) {
  _pool ? _pool->Recycle(object) : Destroy(Ref<SceneObject>(&object->Owner()));
}

template <class T>
void GenericPoolManager<T>::Release() {
  if (_pool) _pool->Release();
  _pool.reset();
}

}  // namespace ObjectPooling
