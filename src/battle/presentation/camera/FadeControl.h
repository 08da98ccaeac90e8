#pragma once
#include "core/MonoSingleton.h"

/// Darkens the battle's screen.
class FadeControl : public MonoSingleton<FadeControl> {
 public:
  void SetToBlack();

 protected:
  void Construct() override;
  void Release() override;
};
