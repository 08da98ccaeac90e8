#pragma once
#include <glm/vec2.hpp>

#include "engine/type/Value.h"

class Graphic;
class SceneObject;
class ScrollView;
class Tween;

// Tweens of the interface; `engine/tween/Animate.h` has the others.

/// Of its box: where it lies as seen from its anchors.
Tween AnchorTo(const Ref<SceneObject>& object, glm::vec2 position, float seconds);
/// How much larger its box is than the space between its anchors.
Tween SizeTo(const Ref<SceneObject>& object, glm::vec2 size, float seconds);
/// Of its `CanvasGroup`, which it gets if it has none.
Tween AlphaTo(const Ref<SceneObject>& object, float alpha, float seconds);
Tween ColourTo(const Ref<Graphic>& graphic, Color color, float seconds);
/// 0 is left or bottom, 1 right or top. What the player began ends.
Tween ScrollTo(const Ref<ScrollView>& view, glm::vec2 position, float seconds);
