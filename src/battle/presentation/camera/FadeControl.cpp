#include "battle/presentation/camera/FadeControl.h"

#include <algorithm>

#include "core/content/Loader.h"
#include "engine/object/Clock.h"
#include "engine/ui/graphics/Image.h"

void FadeControl::Construct() {
  if (Image) Image->Sprite = Loader::SpriteLoader("Mask_Ingame");
  SetToBlack();
}

// ---------------------------------------------------------------- the picture

void FadeControl::SetSpriteActive(bool active) {
  if (Image) Image->Owner().SetActive(active);
}
void FadeControl::SetSpriteAlpha(float alpha) {
  if (Image) Image->SetAlpha(alpha);
}
bool FadeControl::IsBlack() const { return Image && Image->Owner().ActiveSelf() && Image->Color->a > 0.999f; }

void FadeControl::Cover(bool covers) {
  SetSpriteActive(covers);
  SetSpriteAlpha(covers ? 1 : 0);
}
void FadeControl::SetToBlack() {
  StopAllTasks();
  Cover(true);
}
void FadeControl::SetToTransparent() {
  StopAllTasks();
  Cover(false);
}

// ---------------------------------------------------------------- fades

Routine FadeControl::Fade(bool fadeout, float seconds) {
  const double begin = Clock::Real();
  SetSpriteActive(true);
  for (double passed = 0; passed < seconds; passed = Clock::Real() - begin) {
    const auto share = static_cast<float>(passed / seconds);
    SetSpriteAlpha(fadeout ? share : 1 - share);
    co_await NextFrame;
  }
  Cover(fadeout);
}
Routine FadeControl::FadeLater(bool fadeout, float seconds) {
  co_await NextFrame;
  co_await Fade(fadeout, seconds);
}
Routine FadeControl::Dip(float delay) {
  constexpr float kSeconds = 0.5f;
  if (delay > 0) co_await RealSeconds(delay);
  if (!IsBlack()) {
    co_await Fade(true, kSeconds);
    co_await NextFrame;
  }
  co_await Fade(false, kSeconds);
}

void FadeControl::ToBlack() {
  StopAllTasks();
  Run(Fade(true, needTime));
}
void FadeControl::ToTransparent() {
  StopAllTasks();
  Run(Fade(false, needTime));
}
void FadeControl::StartFade(bool fadeout, float time) {
  StopAllTasks();
  Run(FadeLater(fadeout, time));
}
void FadeControl::Fadeout(float time) { StartFade(true, time); }
void FadeControl::Fadein(float time) { StartFade(false, time); }
void FadeControl::FadeoutThenFadein(float delay) {
  StopAllTasks();
  Run(Dip(delay));
}
