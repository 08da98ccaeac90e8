#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Hooks.h"
#include "engine/object/Operation.h"
#include "engine/object/SceneObject.h"

enum class SceneMode : uint8_t { Single, Additive };

/// A tree of objects that comes and goes as one.
class Scene : public Object {
 public:
  explicit Scene(std::string name) : Name(std::move(name)) {}

  const std::string Name;
  const std::vector<Ref<SceneObject>>& Roots() const { return _roots; }

 private:
  friend class SceneKeeper;
  friend class SceneObject;

  std::vector<Ref<SceneObject>> _roots;
  bool _awake = false;
  bool _loaded = false;
};

struct SceneState {
  bool Valid = false;  // there is such a scene, loaded or on its way
  bool Loaded = false;
};

/// The scenes that are there, and the way from one to the next.
class Scenes {
 public:
  /// At the end of this frame. An unknown name is logged and changes nothing.
  static void Load(std::string_view name, SceneMode mode = SceneMode::Single);
  /// At the end of a later frame; can be awaited.
  static Ref<Operation> LoadAsync(std::string_view name, SceneMode mode = SceneMode::Single);
  /// Harmless when the scene is gone or going.
  static Ref<Operation> UnloadAsync(std::string_view name);
  static SceneState Find(std::string_view name);

  /// Where new objects go. A scene loaded in single mode becomes the active one, an additive one only when told.
  static Ref<Scene> Active();
  static void SetActive(std::string_view name);
  /// In the order in which they came, the kept objects' scene first.
  static const std::vector<Ref<Scene>>& All();
  /// Takes the whole tree of the object's root out of its scene: it lasts until it is destroyed.
  static void Keep(const Ref<SceneObject>& object);

  /// Finds what builds the roots of a scene, which don't wake yet; none for an unknown name. Content sets it, tests
  /// their own.
  using Builder = std::function<std::vector<Ref<SceneObject>>()>;
  static std::function<Builder(std::string_view name)> Source;

  /// The frame's last step: what was asked for.
  static void Change();
};

inline void KeepAcrossScenes(const Ref<SceneObject>& object) { Scenes::Keep(object); }

/// Among the active objects of all scenes, in their order. While a scene wakes, what it returns is woken first.
template <class T>
Ref<T> FindFirst();
template <class T>
std::vector<Ref<T>> FindAll();
/// By a path that begins with a root's name: "Canvas/UIParent".
Ref<SceneObject> FindObject(std::string_view path);

template <class T>
Ref<T> FindFirst() {
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) {
      if (auto found = root->template GetInChildren<T>()) {
        if (auto component = found.template As<Component>()) component->Activate();
        return found;
      }
    }
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> FindAll() {
  std::vector<Ref<T>> all;
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) {
      for (auto& found : root->template GetAllInChildren<T>()) all.push_back(std::move(found));
    }
  }
  return all;
}

/// Tells every active component; one whose hook fails does not keep it from the others.
template <class... A>
void Tell(const char* hook, void (Component::*method)(A...), std::type_identity_t<A>... arguments) {
  for (const auto& component : FindAll<Component>()) {
    if (component) Hooks::Call(*component, hook, method, arguments...);
  }
}
