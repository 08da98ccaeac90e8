#include "engine/tween/Animate.h"

#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/object/SceneObject.h"

Tween Animate(const Ref<Object>& owner, float from, float to, float seconds, Action<float> set) {
  return Animate<float>(owner, from, to, seconds, std::move(set));
}

Tween MoveTo(const Ref<SceneObject>& object, glm::vec3 position, float seconds) {
  return Animate(
      object, [o = &*object] { return o->Position(); }, position, seconds,
      [o = &*object](glm::vec3 v) { o->SetPosition(v); });
}
Tween LocalMoveTo(const Ref<SceneObject>& object, glm::vec3 position, float seconds) {
  return Animate(
      object, [o = &*object] { return o->LocalPosition(); }, position, seconds,
      [o = &*object](glm::vec3 v) { o->SetLocalPosition(v); });
}
Tween LocalRotateTo(const Ref<SceneObject>& object, glm::vec3 degrees, float seconds) {
  return Animate(
      object, [o = &*object] { return o->LocalRotation(); }, Euler(degrees), seconds,
      [o = &*object](const glm::quat& v) { o->SetLocalRotation(v); });
}
Tween ScaleTo(const Ref<SceneObject>& object, glm::vec3 scale, float seconds) {
  return Animate(
      object, [o = &*object] { return o->LocalScale(); }, scale, seconds,
      [o = &*object](glm::vec3 v) { o->SetLocalScale(v); });
}

Tween Shake(const Ref<SceneObject>& object, glm::vec3 amplitude, float seconds) {
  const auto shake = [o = &*object, amplitude, centre = std::optional<glm::vec3>()](float t) mutable {
    if (!centre) centre = o->LocalPosition();
    const auto any = [](float most) { return Random::Range(-most, most); };
    const glm::vec3 most = t > 0 ? amplitude * (1 - t) : glm::vec3(0);
    o->SetLocalPosition(*centre + glm::vec3(any(most.x), any(most.y), any(most.z)));
  };
  return Animate(object, 0.f, 1.f, seconds, shake).Ease(Ease::Linear);
}
