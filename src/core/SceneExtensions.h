#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/SceneObject.h"

class ClipPlayer;
class Pattern;

template <class T>
T& GetOrAddComponent(SceneObject& object) {
  const Ref<T> component = object.Get<T>();
  return component ? *component : object.Add<T>();
}

/// Below the object; "." and "/" both lead a level down.
Ref<SceneObject> FindChildByPath(const SceneObject& object, std::string_view path);
/// The direct children whose names match.
std::vector<Ref<SceneObject>> FindChildren(const SceneObject& object, const Pattern& name);

/// The names from the root down to the object: "Canvas\Panel\Button".
std::string GetDisplayHierarchy(const Ref<SceneObject>& object);

/// Plays a clip to its end, while the game is paused too if it does not follow its time scale; then tells. A player
/// without such a clip plays nothing and tells at once.
Routine Play(Ref<ClipPlayer> player, std::string clip, bool useTimeScale, Action<> onComplete = {});
