#pragma once
#include "ui/hud/markers/Arrow.h"

class Image;
class UnitManager;

/// Points to a unit.
class UnitArrow : public Arrow {
 public:
  Ref<Image> ArrowImage;
  Ref<Image> WhatIcon, WhatIconBg;  // what kind of unit it is

  void SetUpRadarArrow(const Ref<UnitManager>& playerUnit, const Ref<UnitManager>& targetUnit);
  bool UpdateArror() override;

 private:
  void SetUpIcon(const char* icon, bool isMate);
  void DisableIcon();

  Ref<UnitManager> _targetUnit;
};
