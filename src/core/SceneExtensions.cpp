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

Ref<SceneObject> FindFirst(const SceneObject& object, const Pattern& name) {
  const auto children = FindChildren(object, name);
  return children.empty() ? nullptr : children[0];
}

SceneObject& LocalIdentity(SceneObject& object) {
  object.SetLocalPosition(glm::vec3(0));
  object.SetLocalRotation({1, 0, 0, 0});
  object.SetLocalScale(glm::vec3(1));
  return object;
}
void CopyDataFromTrans(SceneObject& object, const SceneObject& from) {
  object.SetLocalPosition(from.LocalPosition());
  object.SetLocalRotation(from.LocalRotation());
  object.SetLocalScale(from.LocalScale());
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
