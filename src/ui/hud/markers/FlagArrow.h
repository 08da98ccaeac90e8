#pragma once
#include "ui/hud/markers/Arrow.h"

class FlagHierarchyKeeper;
class Image;

/// Points to a flag that nobody carries.
class FlagArrow : public Arrow {
 public:
  static constexpr int LateOrder = 100;

  Ref<Image> ArrowImage;
  Ref<Image> WhatIcon, WhatIconBg;

  void SetUpRadarArrow(const Ref<FlagHierarchyKeeper>& flag);

  void LateUpdate() override;

 private:
  Ref<FlagHierarchyKeeper> _flagHierarchyKeeper;
};
