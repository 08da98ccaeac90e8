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

/// Finds an object by its path below this one; "." and "/" both lead a level down.
Ref<SceneObject> FindChildByPath(const SceneObject& object, std::string_view path);
/// The direct children whose names match.
std::vector<Ref<SceneObject>> FindChildren(const SceneObject& object, const Pattern& name);
/// The first direct child whose name matches, or none.
Ref<SceneObject> FindFirst(const SceneObject& object, const Pattern& name);

/// Puts the object at its parent's place, unturned and in its own size.
SceneObject& LocalIdentity(SceneObject& object);
/// Copies place, rotation and scale, each relative to the object's own parent.
void CopyDataFromTrans(SceneObject& object, const SceneObject& from);

/// Changes one axis of what an object has, and gives the object: `LocalPositionX(LocalScaleY(object, 2), 5)`.
template <auto Get, auto Set, int Axis>
SceneObject& SetAxis(SceneObject& object, float value) {
  glm::vec3 all = (object.*Get)();
  all[Axis] = value;
  (object.*Set)(all);
  return object;
}
inline constexpr auto LocalPositionX = SetAxis<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition, 0>,
                      LocalPositionY = SetAxis<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition, 1>,
                      LocalPositionZ = SetAxis<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition, 2>,
                      PositionX = SetAxis<&SceneObject::Position, &SceneObject::SetPosition, 0>,
                      PositionY = SetAxis<&SceneObject::Position, &SceneObject::SetPosition, 1>,
                      PositionZ = SetAxis<&SceneObject::Position, &SceneObject::SetPosition, 2>,
                      EulerAnglesX = SetAxis<&SceneObject::Euler, &SceneObject::SetEuler, 0>,
                      EulerAnglesY = SetAxis<&SceneObject::Euler, &SceneObject::SetEuler, 1>,
                      EulerAnglesZ = SetAxis<&SceneObject::Euler, &SceneObject::SetEuler, 2>,
                      LocalEulerAnglesX = SetAxis<&SceneObject::LocalEuler, &SceneObject::SetLocalEuler, 0>,
                      LocalEulerAnglesY = SetAxis<&SceneObject::LocalEuler, &SceneObject::SetLocalEuler, 1>,
                      LocalEulerAnglesZ = SetAxis<&SceneObject::LocalEuler, &SceneObject::SetLocalEuler, 2>,
                      LocalScaleX = SetAxis<&SceneObject::LocalScale, &SceneObject::SetLocalScale, 0>,
                      LocalScaleY = SetAxis<&SceneObject::LocalScale, &SceneObject::SetLocalScale, 1>;

/// The names from the root down to the object: "Canvas\Panel\Button".
std::string GetDisplayHierarchy(const Ref<SceneObject>& object);

/// Plays a clip to its end, and then calls `onComplete`. Without `useTimeScale` the clip goes on while the game is
/// paused. A player without such a clip plays nothing and calls at once.
Routine Play(Ref<ClipPlayer> player, std::string clip, bool useTimeScale, Action<> onComplete = {});
