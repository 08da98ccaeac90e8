/*
 * Compares the image's size with its sprite's in each Update and corrects the axis that differs.
 */
#include "ui/widgets/images/AutoSetNativeSize.h"

#include "engine/ui/graphics/Image.h"

void AutoSetNativeSize::Validate() {
  if (!Image) Image = Get<::Image>();
}
void AutoSetNativeSize::Awake() { Validate(); }

void AutoSetNativeSize::Update() {
  if (!Image || !Image->Sprite.Get()) return;
  const glm::vec2 wanted = Image->Sprite->Size() * Scale;
  for (const int axis : {0, 1}) {
    // Differences up to 0.01 are left alone.
    if (std::abs(Image->Box().Size()[axis] - wanted[axis]) > 0.01f) {
      Image->Box().SetSizeKeepAnchors(axis, wanted[axis]);
    }
  }
}
