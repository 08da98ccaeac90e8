#pragma once
#include "core/MonoSingleton.h"

class TargetRect;

/// Gives each unit its mark on the screen.
class TargetRectMgr : public MonoSingleton<TargetRectMgr> {
 public:
  Ref<TargetRect> GetTargetRect(int hashCode) const;

 protected:
  void Construct() override;
  void Release() override;
};
