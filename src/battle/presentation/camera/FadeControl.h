#pragma once
#include "core/MonoSingleton.h"

class Image;

/// Darkens the battle behind its page, and shows it again. Each call ends the fade that runs; all of them take real
/// time.
class FadeControl : public MonoSingletonAC<FadeControl> {
 public:
  static constexpr float DEFAULT_NEED_TIME = 1;

  /// Covers the screen. Without it nothing is seen of any fade.
  Ref<::Image> Image;
  float needTime = DEFAULT_NEED_TIME;

  void SetSpriteActive(bool active);
  void SetSpriteAlpha(float alpha);
  bool IsBlack() const;

  // ---- at once
  void SetToBlack();
  void SetToTransparent();
  // ---- in `needTime` seconds
  void ToBlack();
  void ToTransparent();
  // ---- in as many seconds, from the next frame on
  void Fadeout(float time = DEFAULT_NEED_TIME);
  void Fadein(float time = DEFAULT_NEED_TIME);
  void StartFade(bool fadeout, float time);
  /// After `delay` seconds, half a second each.
  void FadeoutThenFadein(float delay);

 protected:
  void Construct() override;

 private:
  void Cover(bool covers);
  Routine Fade(bool fadeout, float seconds);
  Routine FadeLater(bool fadeout, float seconds);
  Routine Dip(float delay);
};
