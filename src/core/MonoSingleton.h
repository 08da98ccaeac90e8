#pragma once
#include <string>

#include "engine/object/Scene.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

namespace Tarn {
/// Managers set up in `Construct` and tear down in `Release`, instead of in hooks of their own. This class is no
/// template, so that scripts can replace both also for a manager that has neither.
class Manager : public Component {
 protected:
  virtual void Construct();
  virtual void Release();
};
}  // namespace Tarn

/// The base of managers of which there is one, on an object of a scene: `TimeManager::Inst()`.
template <class T>
class MonoSingleton : public Tarn::Manager {
 public:
  /// The manager in the loaded scenes; none, with an error in the log, when there is none.
  static Ref<T> Inst();
  /// The same, but makes one in the active scene when there is none.
  static Ref<T> InstAC();
  /// Whether there is one to be used: never searches, makes or logs.
  static bool Exist() { return !_quit && _instance; }

  void Awake() final;
  void OnDestroy() final;
  void OnQuit() final { _quit = true; }

 private:
  static Ref<T> Find();
  /// The stored instance, or this one when there is none.
  MonoSingleton& Stored();

  static inline Weak<T> _instance;
  static inline bool _quit = false;  // the program ends: nobody gets the instance, though it may still be there
};

/// The base of managers that are made as soon as somebody asks for them.
template <class T>
class MonoSingletonAC : public MonoSingleton<T> {
 public:
  static Ref<T> Inst() { return MonoSingleton<T>::InstAC(); }
};

template <class T>
Ref<T> MonoSingleton<T>::Find() {
  if (_quit) {
    Log::Warning("Application Quit ");
    return nullptr;
  }
  if (!_instance) _instance = FindFirst<T>();
  return _instance.Get();
}

template <class T>
Ref<T> MonoSingleton<T>::Inst() {
  if (Exist()) return _instance.Get();
  auto found = Find();
  if (!found && !_quit) {
    Log::Error("No instance of " + std::string(TypeOf<T>().Name) +
               ", if you want auto create please use InstAC (AutoCreate) or inherit MonoSingletonAC");
  }
  return found;
}

template <class T>
Ref<T> MonoSingleton<T>::InstAC() {
  if (Exist()) return _instance.Get();
  if (auto found = Find(); found || _quit) return found;

  const std::string name(TypeOf<T>().Name);
  Log::Warning("No instance of " + name + ", a temporary one is created.");
  const auto object = SceneObject::Create("A Temp Instance of " + name);
  object->Add<T>();
  _instance = object->Get<T>();
  if (!_instance) Log::Error("Problem during the creation of " + name);
  return _instance.Get();
}

template <class T>
MonoSingleton<T>& MonoSingleton<T>::Stored() {
  if (!_instance) _instance = static_cast<T*>(this);
  return *_instance.Get().HeldTarget();
}

template <class T>
void MonoSingleton<T>::Awake() {
  Stored().Construct();
}

template <class T>
void MonoSingleton<T>::OnDestroy() {
  Stored().Release();
  _instance = nullptr;
}
