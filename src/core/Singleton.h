#pragma once
#include "engine/type/Object.h"

/// The base of objects of which there is one, made when somebody first asks for it: `PoolManager::Inst()`. It lasts as
/// long as the program.
template <class T>
class Singleton : public Object {
 public:
  static const Ref<T>& Inst() {
    if (!_instance) _instance = New<T>();
    return _instance;
  }
  static bool Exist() { return _instance != nullptr; }

 protected:
  Singleton() = default;

 private:
  [[clang::no_destroy]] static inline Ref<T> _instance;
};
