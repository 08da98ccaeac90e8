#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Operation.h"
#include "engine/object/SceneObject.h"

enum class SceneMode : uint8_t { Single, Additive };

/// A tree of objects that comes and goes as one.
class Scene : public Object {
 public:
  explicit Scene(std::string name) : Name(std::move(name)) {}

  const std::string Name;
  /// A copy of the list: loops over it may change the scene.
  std::vector<Ref<SceneObject>> Roots() const { return _roots; }

 private:
  friend class Scenes;
  friend class SceneObject;
  friend Ref<SceneObject> FindObject(std::string_view path);

  std::vector<Ref<SceneObject>> _roots;
  bool _open = true;     // its objects may wake; false once it is going
  bool _loaded = false;  // all of it has woken
};

struct SceneState {
  bool Valid = false;  // the scene is loaded or will be, and is not being unloaded
  bool Loaded = false;
};

/// The scenes that are there, and the way from one to the next.
class Scenes {
 public:
  /// At the end of this frame. A scene that is unknown or can't be read is logged and changes nothing.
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
  static std::vector<Ref<Scene>> All();
  /// Takes the whole tree of the object's root out of its scene: it lasts until it is destroyed.
  static void Keep(const Ref<SceneObject>& object);

  /// Makes the roots of a scene: trees outside the scenes, filled and validated. They wake together.
  using Builder = std::function<std::vector<Ref<SceneObject>>()>;
  /// Finds the scene of this name and returns what builds it; none when there is no such scene. The content's reader
  /// sets it, and tests set their own.
  static std::function<Builder(std::string_view name)> Source;

  /// The frame's last step: loads and unloads what was asked for.
  static void Change();
  /// The end of the program: all scenes go, kept objects too.
  static void UnloadAll();

 private:
  struct Request;
  struct State;
  static State& Now();
  static Ref<Operation> Ask(std::string_view name, SceneMode mode, int frame);
  static void Build(const Request& request);
  static void Replace(const Ref<Scene>& next);
  static void Unload(const Ref<Scene>& scene);
  static void DestroyAll(Scene& scene);
};

inline void KeepAcrossScenes(const Ref<SceneObject>& object) { Scenes::Keep(object); }

/// Both search the active objects of all scenes, in their order. While a scene wakes, `FindFirst` wakes its result.
template <class T>
Ref<T> FindFirst();
template <class T>
std::vector<Ref<T>> FindAll();
/// An active object, by a path that begins with a root's name: "Canvas/UIParent".
Ref<SceneObject> FindObject(std::string_view path);

template <class T>
Ref<T> FindFirst() {
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) {
      if (auto found = root->template GetInChildren<T>()) {
        static_cast<Component*>(found.Held())->Settle();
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
