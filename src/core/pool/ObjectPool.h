#pragma once
#include <algorithm>
#include <vector>

#include "engine/object/SceneObject.h"

namespace ObjectPooling {

/// Copies of one template that are used again and again: T is a component of it, or SceneObject. Taking one and giving
/// it back needs no memory.
template <class T>
class ObjectPool {
 public:
  /// The copies that wait are inactive children of `parent`.
  ObjectPool(Ref<T> prefab, Ref<SceneObject> parent, bool hideInHierarchy)
      : _prefab(std::move(prefab)), _parent(std::move(parent)), _hideInHierarchy(hideInHierarchy) {}

  /// The copy that has waited longest, or a new one.
  Ref<T> Instantiate(glm::vec3 position, const glm::quat& rotation);
  Ref<T> Instantiate(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale);
  void PreInstantiate(int count);
  /// Takes an object back. To be called once for each time that it was handed out.
  void Recycle(const Ref<T>& object);
  /// Destroys the waiting ones. The pool can't be used any more.
  void Release();

  int ActiveCount = 0;  // in use
  int Count() const { return static_cast<int>(_count); }

 private:
  static SceneObject& ObjectOf(T& instance);
  void Enqueue(const Ref<T>& instance);
  Ref<T> Dequeue();

  Ref<T> _prefab;
  Ref<SceneObject> _parent;
  bool _hideInHierarchy;
  std::vector<Ref<T>> _pool = std::vector<Ref<T>>(10);  // a ring: `_count` waiting ones from `_first` on
  size_t _first = 0, _count = 0;
};

using SceneObjectPool = ObjectPool<SceneObject>;

template <class T>
SceneObject& ObjectPool<T>::ObjectOf(T& instance) {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return instance;
  } else {
    return instance.Owner();
  }
}

template <class T>
void ObjectPool<T>::Enqueue(const Ref<T>& instance) {
  if (_count == _pool.size()) {
    std::rotate(_pool.begin(), _pool.begin() + static_cast<ptrdiff_t>(std::exchange(_first, 0)), _pool.end());
    _pool.resize(2 * _count);
  }
  _pool[(_first + _count++) % _pool.size()] = instance;
}

template <class T>
Ref<T> ObjectPool<T>::Dequeue() {
  Ref<T> oldest = std::exchange(_pool[_first], {});
  _first = (_first + 1) % _pool.size();
  _count--;
  return oldest;
}

template <class T>
Ref<T> ObjectPool<T>::Instantiate(glm::vec3 position, const glm::quat& rotation) {
  Ref<T> instance;
  if (_count > 0) {
    instance = Dequeue();
    SceneObject& object = ObjectOf(*instance);
    object.SetParent(nullptr);
    object.SetPosition(position);
    object.SetRotation(rotation);
    object.SetActive(true);
  } else {
    instance = ::Instantiate(_prefab, position, rotation);
    ObjectOf(*instance).Hidden = _hideInHierarchy;
  }
  ActiveCount++;
  return instance;
}

template <class T>
Ref<T> ObjectPool<T>::Instantiate(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale) {
  Ref<T> instance = Instantiate(position, rotation);
  ObjectOf(*instance).SetLocalScale(scale);
  return instance;
}

template <class T>
void ObjectPool<T>::PreInstantiate(int count) {
  constexpr int kMost = 10'000;
  if (count > kMost) throw ArgumentError("No pool is as large as that.");
  for (int i = 0; i < count; i++) {
    const Ref<T> instance = ::Instantiate(_prefab, _parent);
    SceneObject& object = ObjectOf(*instance);
    object.Hidden = _hideInHierarchy;
    object.SetActive(false);
    Enqueue(instance);
  }
}

template <class T>
void ObjectPool<T>::Recycle(const Ref<T>& object) {
  SceneObject& used = ObjectOf(*object);
  used.SetActive(false);
  used.SetParent(_parent);
  Enqueue(object);
  ActiveCount--;
}

template <class T>
void ObjectPool<T>::Release() {
  while (_count > 0) {
    if (const Ref<T> instance = Dequeue()) Destroy(Ref<SceneObject>(&ObjectOf(*instance)));
  }
  _parent = nullptr;
  _prefab = nullptr;
}

}  // namespace ObjectPooling
