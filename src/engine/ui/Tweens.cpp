/*
 * Builds tweens by handing Animate a reader, a target, a duration and a writer for one property,
 * along with the object or component it belongs to. The readers and writers hold plain pointers,
 * so they must not run once their target is gone. The table at the end offers the same functions
 * by name, except for ScrollTo.
 */
#include "engine/ui/Tweens.h"

#include "engine/tween/Animate.h"
#include "engine/tween/TweenAnimation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"

Tween AnchorTo(const Ref<SceneObject>& object, glm::vec2 position, float seconds) {
  // Need runs once for each capture, when the tween is made, and not at every step.
  return Animate(
      object, [b = &Box::Need(*object)] { return b->AnchoredPosition.Get(); }, position, seconds,
      [b = &Box::Need(*object)](glm::vec2 v) { b->AnchoredPosition = v; });
}
Tween SizeTo(const Ref<SceneObject>& object, glm::vec2 size, float seconds) {
  return Animate(
      object, [b = &Box::Need(*object)] { return b->SizeDelta.Get(); }, size, seconds,
      [b = &Box::Need(*object)](glm::vec2 v) { b->SizeDelta = v; });
}
Tween AlphaTo(const Ref<SceneObject>& object, float alpha, float seconds) {
  auto group = object->Get<CanvasGroup>();
  // The alpha lives in a group, so an object without one gets it here and keeps it afterwards.
  if (!group) group = &object->Add<CanvasGroup>();
  return Animate(
      group, [g = group.Get()] { return g->Alpha; }, alpha, seconds, [g = group.Get()](float v) { g->Alpha = v; });
}
Tween ColourTo(const Ref<Graphic>& graphic, Color color, float seconds) {
  return Animate(
      graphic, [g = &*graphic] { return g->Color.Get(); }, color, seconds, [g = &*graphic](Color v) { g->Color = v; });
}
Tween ScrollTo(const Ref<ScrollView>& view, glm::vec2 position, float seconds) {
  // Stopped first, so that the view's own movement does not work against the positions the tween
  // writes.
  view->StopMovement();
  return Animate(
      view, [s = &*view] { return s->Position(); }, position, seconds,
      [s = &*view](glm::vec2 v) { s->SetPosition(v); });
}

// Each entry unpacks the Value into the type its function takes: a vector, a number or a colour.
static const TweenKind kinds[] = {
    {"AnchorTo", [](SceneObject& o, const Value& to, float s) { return AnchorTo(&o, FromValue<glm::vec2>(to), s); }},
    {"SizeTo", [](SceneObject& o, const Value& to, float s) { return SizeTo(&o, FromValue<glm::vec2>(to), s); }},
    {"AlphaTo", [](SceneObject& o, const Value& to, float s) { return AlphaTo(&o, FromValue<float>(to), s); }},
    {"ColourTo",
     [](SceneObject& o, const Value& to, float s) { return ColourTo(o.Get<Graphic>(), FromValue<Color>(to), s); }},
};
