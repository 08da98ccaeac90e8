/*
 * Steps an image through its numbered sprites by the time elapsed since the last change.
 */
#include "ui/widgets/effects/WaitingAnim.h"

#include "core/content/SpriteCache.h"
#include "engine/object/Clock.h"
#include "engine/ui/graphics/Image.h"

void WaitingAnim::OnEnable() {
  if (!img) img = Get<Image>();
  _lastSetImageTime = 0;
  SetCurrentIndex(startIndex);
}

// Also wraps the animation: with 12 sprites, 11 + 1 falls out of range and becomes 0.
void WaitingAnim::SetCurrentIndex(int index) { _currentIndex = index >= 0 && index < spriteCnt ? index : 0; }

std::string WaitingAnim::GetSpriteName(int index) const {
  const std::string number = std::to_string(index);
  return spritePrefix + (number.size() < 2 ? "0" : "") + number;
}

void WaitingAnim::SetImage(int index) {
  const auto sprite = img ? SpriteCache::Get(GetSpriteName(index)) : nullptr;
  if (sprite) img->Sprite = sprite;
}

void WaitingAnim::Update() {
  const double now = IgnoreTimeScale ? Clock::Real() : Clock::Game();
  // 12 sprites in 1 second change about every 0.083 seconds, at most one per frame.
  if (now - _lastSetImageTime <= LoopOnceTime / static_cast<float>(spriteCnt)) return;
  SetImage(_currentIndex);
  _lastSetImageTime = now;
  SetCurrentIndex(_currentIndex + 1);
}
