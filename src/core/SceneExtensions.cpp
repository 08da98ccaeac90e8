#include "core/SceneExtensions.h"

#include "engine/text/Pattern.h"
#include "engine/tween/ClipPlayer.h"

Ref<SceneObject> FindChildByPath(const SceneObject& object, std::string_view path) {
  std::string levels(path);
  std::ranges::replace(levels, '.', '/');
  return object.Find(levels);
}

std::vector<Ref<SceneObject>> FindChildren(const SceneObject& object, const Pattern& name) {
  std::vector<Ref<SceneObject>> children = object.Children();
  std::erase_if(children, [&](const auto& child) { return !name.Matches(child->Name); });
  return children;
}

std::string GetDisplayHierarchy(const Ref<SceneObject>& object) {
  if (!object) return "null";
  const Ref<SceneObject> parent = object->Parent();
  return parent ? GetDisplayHierarchy(parent) + "\\" + object->Name : object->Name;
}

Routine Play(Ref<ClipPlayer> player, std::string clip, bool useTimeScale, Action<> onComplete) {
  player->RealTime = !useTimeScale;
  player->Play(clip);
  while (player->IsPlaying()) co_await EndOfFrame;
  co_await NextFrame;
  if (onComplete) onComplete();
}
