#pragma once
#include "core/MonoSingleton.h"

/// Darkens the battle's screen.
class FadeControl : public MonoSingleton<FadeControl> {
 public:
  void SetToBlack();
  void SetToTransparent();
  void ToTransparent();
  /// After `delay` seconds of real time.
  void FadeoutThenFadein(float delay);

 protected:
  void Construct() override;
  void Release() override;
};
