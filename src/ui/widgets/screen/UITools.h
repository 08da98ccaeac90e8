#pragma once
#include "engine/audio/AudioSource.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Scene.h"

class AudioListener;

/// Interface sounds, and small helpers for the tree of objects.
class UITools {
 public:
  // ---- sounds
  /// The volume of all interface sounds: the player's setting "Sound".
  static float soundVolume();
  static void SetSoundVolume(float volume);
  /// Gives the source that plays the sound, or none when nothing can be heard.
  static Ref<AudioSource> PlaySound(const Ref<AudioClip>& clip, float volume = 1, float pitch = 1);

  // ---- objects
  /// Whether it exists, and is enabled and active.
  static bool GetActive(const Ref<Component>& component);
  static bool GetActive(const Ref<SceneObject>& object);
  static void SetActiveSelf(const Ref<SceneObject>& object, bool state);
  static void SetActiveChildren(const Ref<SceneObject>& object, bool state);
  /// In compatibility mode it also activates all children, when none of them is active.
  static void Activate(const Ref<SceneObject>& object, bool compatibilityMode = false);
  static void Deactivate(const Ref<SceneObject>& object);
  /// A new one, or a copy of `prefab`, in the parent's place and layer.
  static Ref<SceneObject> AddChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab = nullptr);
  template <class T>
  static Ref<T> AddChild(const Ref<SceneObject>& parent) {
    const auto child = AddChild(parent);
    child->Name = GetTypeName(TypeOf<T>());
    return &child->template Add<T>();
  }
  template <class T>
  static Ref<T> AddMissingComponent(const Ref<SceneObject>& object) {
    const auto found = object->Get<T>();
    return found ? found : Ref<T>(&object->Add<T>());
  }
  template <class T>
  static Ref<T> FindInParents(const Ref<SceneObject>& object) {
    return object ? object->GetInParents<T>() : nullptr;
  }
  template <class T>
  static std::vector<Ref<T>> FindActive() {
    return FindAll<T>();
  }
  /// The object and all below it, or only those.
  static void SetLayer(const Ref<SceneObject>& object, int layer);
  static void SetChildLayer(const Ref<SceneObject>& object, int layer);
  /// Whether the child is the parent itself, or lies anywhere below it.
  static bool IsChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child);
  /// For logs: "Canvas\Panel\Button".
  static std::string GetHierarchy(const Ref<SceneObject>& object);
  /// Without "UI" at its beginning.
  static std::string GetTypeName(const Type& type);

  /// Calls a method without arguments, by its name, on the components of a class that have it: of the object, or of all
  /// below it as well.
  template <class T>
  static void Execute(const Ref<SceneObject>& object, std::string_view method) {
    for (const auto& component : object->GetAll<T>()) {
      const auto found = FindMethod(TypeOf(*component), dynamic_cast<void*>(component.Get()), method, 0);
      if (found) found.Member->Call(found.Member->Entry, found.Object, {});
    }
  }
  template <class T>
  static void ExecuteAll(const Ref<SceneObject>& root, std::string_view method) {
    Execute<T>(root, method);
    for (const auto& child : root->Children()) ExecuteAll<T>(child, method);
  }

  // ---- others
  /// Both ends included.
  static int RandomRange(int min, int max);
  static glm::vec2 screenSize();
  /// Sends the request at once; with a form as a POST.
  static Ref<WebRequest> OpenURL(const std::string& url, const std::string& form = "");

 private:
  static Ref<AudioListener> Listener();

  static Weak<AudioListener> mListener;
};
